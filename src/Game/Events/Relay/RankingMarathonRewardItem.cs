using System.Globalization;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A box of a marathon: grey until the player has the points for it, then closed, then open and empty.</summary>
public sealed class RankingMarathonRewardItem : Component
{
    private static readonly string[] pictures = ["chest1", "chest3", "chest2", "chest239"];

    public Image icon_reward;
    /// <summary>It can be opened.</summary>
    public Node glow;
    /// <summary>It is empty.</summary>
    public Node taken;
    public Node sparks;
    /// <summary>What it still takes.</summary>
    public Node obj_points;
    public RawImage icon_point;
    public Label txt_points;

    public void SetData(int index, bool is_open)
    {
        var (ranking, target) = (RankingDataManager.Instance, RankingDataManager.Instance.Row!.target[index]);
        bool is_reached = ranking.GetCurScore() >= target.target_point;
        _ = int.TryParse(target.param, CultureInfo.InvariantCulture, out int style);
        string picture = pictures[Math.Clamp(style - 1, 0, pictures.Length - 1)];
        icon_reward.SetSprite("chest", is_open ? picture + "_open" : picture);
        icon_reward.SetGreyColor(!is_reached);
        (glow.Active, taken.Active, sparks.Active) = (is_reached && !is_open, is_open, false);
        obj_points.Active = !is_reached;
        if (is_reached) return;
        icon_point.SetTexture(ranking.GetPointIcon());
        txt_points.Text = $"{target.target_point}";
    }

    /// <summary>The lid flies open.</summary>
    public void Burst(int index)
    {
        SetData(index, is_open: true);
        (taken.Active, sparks.Active) = (false, true);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.click_chest);
        icon_reward.Node.Scale = Vector2.One;
        Tween.Punch(icon_reward.Node, new(0.3f), 0.4f, 2, 0.5f);
    }
}
