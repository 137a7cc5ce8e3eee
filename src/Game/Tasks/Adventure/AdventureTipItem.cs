using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Tells what a goal of the adventure asks for and how far it is, above or below its picture.</summary>
public sealed class AdventureTipItem : Component
{
    public Label tx_name, tx_desc, tx_progress;
    public Node mask, bubble;
    /// <summary>The tails that point at what is above and below.</summary>
    public Node up_arrow, down_arrow;
    /// <summary>Where the bubble stands, from the upper edge of the picture.</summary>
    public Vector2 up_offset, down_offset;

    /// <param name="config">the goal</param>
    /// <param name="pos">of its picture, in the world</param>
    /// <param name="is_up">the bubble is above it</param>
    public void SetData(AdventureConfig config, Vector3 pos, bool is_up)
    {
        tx_name.Text = UtilsFunc.I18n(config.name);
        tx_desc.Text = UtilsFunc.I18n(config.desc);
        tx_progress.Text = UtilsFunc.I18n("adventure.progress", AdventureDataManager.Instance.GetTaskProgress(config.id));
        up_arrow.Active = !is_up;
        down_arrow.Active = is_up;
        bubble.Rect!.Anchored = is_up ? up_offset : down_offset;
        Node.Position = pos;
        Node.Active = true;
        EventListener.Get(mask).onClick = _ => Node.Active = false;
    }
}
