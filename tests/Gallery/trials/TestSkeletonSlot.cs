using QuayMeadow.Engine;

namespace QuayMeadow.Gallery.Test;

/// <summary>Lets a figure hold something else as soon as its field says so.</summary>
public sealed class TestSkeletonSlot : Component
{
    public string slot = "", attachment = "";

    private string last_attachment = "";
    private Skeleton skeleton = null!;

    protected override void OnStart() => skeleton = Node.Get<Skeleton>()!;

    protected override void OnUpdate()
    {
        if (attachment == last_attachment) return;
        last_attachment = attachment;
        skeleton.Attach(slot, attachment);
    }
}
