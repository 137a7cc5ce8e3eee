using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>A chest that waits on the track for the player's cooperative.</summary>
public sealed class CoopCompetitionBoxItem : Component
{
    public Node reached;
    public Image chest;
    public Label tx_target;

    /// <param name="index">which of the week's targets</param>
    /// <param name="isReach">the ship has been here</param>
    /// <param name="target">points that it takes</param>
    /// <param name="unLocked">the division may open it</param>
    public void SetData(int index, bool isReach, int target, bool unLocked)
    {
        chest.SetSprite("chest", CoopActivityTargetRewardItem.PictureOf(index));
        reached.Active = unLocked && isReach;
        chest.SetGreyColor(!unLocked);
        tx_target.Node.Active = unLocked && !isReach;
        tx_target.Text = target.ToString(CultureInfo.InvariantCulture);
    }
}
