namespace QuayMeadow.Game;

/// <summary>A question about an activity. Its stars are the player's mark, or what everybody thinks.</summary>
[Record]
public sealed class FeedBackQuestion
{
    public Image[] img_stars;
    public Label lbl_score;
}
