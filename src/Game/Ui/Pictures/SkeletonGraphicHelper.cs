namespace QuayMeadow.Game;

/// <summary>Shows one picture in one slot of a skeleton.</summary>
public sealed class SkeletonGraphicHelper : Component
{
    public string slot = "", attachment = "";

    private Skeleton? skeletonGraphic;

    public Skeleton? SkeletonGraphicComponent => skeletonGraphic ??= Node.Get<Skeleton>();

    /// <summary>An empty one takes the picture away.</summary>
    public string Attachment
    {
        get => attachment;
        set
        {
            if (attachment == value) return;
            attachment = value;
            UpdateAttachment();
        }
    }

    public void UpdateAttachment() => SkeletonGraphicComponent?.Attach(slot, attachment);
}
