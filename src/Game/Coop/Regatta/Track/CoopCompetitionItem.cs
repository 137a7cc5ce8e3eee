using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>A lane of the race, or the shore where a zone of them begins.</summary>
public sealed class CoopCompetitionItem : Component
{
    /// <summary>Places that rise, stay and fall.</summary>
    private static readonly string[] zones = ["", "co-op_activities.29", "co-op_activities.30", "co-op_activities.31"];

    /// <summary>How far from the middle a ship's points are shown when the ship itself is out of view.</summary>
    private const float LeftEnd = -550, RightEnd = 750, LeftHalf = -250;

    /// <summary>Low in the lane: the sails reach into the one behind it.</summary>
    private const float Waterline = -20;

    public Node shore, lane;
    public TrackLayer[] shore_layers, lane_layers;
    public Label zone_name;

    public RawImage water;
    public Node rope, info, own_mark, finish_line;
    public Label tx_rank;
    public RawImage medal;
    public CoopBadgeItem badge_item;
    public RegattaShip ship;
    public Image score_label;
    public Label tx_score;
    /// <summary>On the player's own lane.</summary>
    public Node chests;
    public CoopCompetitionBoxItem[] boxes;

    private CoopCompetitionPage page;
    private CooperativeRankGroup? _info;
    private int _index, shown_score, shown_place;
    private float position;

    public void SetDivisionInfo(CoopCompetitionPage page, int zone)
    {
        (this.page, _info) = (page, null);
        (shore.Active, lane.Active) = (true, false);
        zone_name.Text = UtilsFunc.I18n(zones[zone]);
        Place();
    }

    /// <param name="page">the race</param>
    /// <param name="index">place in the group, from 0 on</param>
    /// <param name="info">who sails there; null leaves the lane empty</param>
    public void SetCoopInfo(CoopCompetitionPage page, int index, CooperativeRankGroup? info)
    {
        (this.page, _index, _info, shown_score, shown_place) = (page, index, info, -1, -1);
        (shore.Active, lane.Active) = (false, true);
        rope.Active = index is not (0 or 3 or 12);
        water.SetTexture("tex_coop_rank_bg", index % 2 == 0 ? "bg_land_1" : "bg_land_2");
        bool is_own = info != null && info.CooperativeId == CoopDataManager.Instance.GetMyCoopID();
        this.info.Active = ship.Node.Active = score_label.Node.Active = finish_line.Active = info != null;
        chests.Active = own_mark.Active = is_own;
        if (info == null) return;

        badge_item.SetData(info.BadgeAndFlag, coop_division: info.CoopLevel);
        EventListener.Get(badge_item.Node).onClick = it => page.ShowFlag(index, it);
        ship.SetData(info.BadgeAndFlag);
        score_label.SetSprite("sprite_coopactivity", is_own ? "score_own" : "score");
        EventListener.Get(score_label.Node).onClick = _ => page.GoTo(index);
        if (is_own) ShowChests(info);
        position = page.PositionOf(page.ScoreOf(index));
        Place();
    }

    // after the tweens that move the view
    protected override void OnLateUpdate()
    {
        if (page.Alive()) Place();
    }

    /// <summary>The first four, and beyond them one more than the ship has reached.</summary>
    private void ShowChests(CooperativeRankGroup own)
    {
        int allowed = CoopActivityDataManager.GetChestUpLimitByDivision(own.CoopLevel);
        for (int i = 0; i < boxes.Length; i++)
        {
            int target = i;
            boxes[i].Node.Active = i < page.Targets.Count && (i < 4 || own.ActivityScore >= page.Targets[i - 1]);
            if (!boxes[i].Node.Active) continue;
            boxes[i].SetData(i, own.ActivityScore >= page.Targets[i], page.Targets[i], i < allowed);
            EventListener.Get(boxes[i].Node).onClick = it => page.ShowBoxTips(target, it);
        }
    }

    private void Place()
    {
        float offset = page.textureXOffset;
        foreach (var layer in shore.Active ? shore_layers : lane_layers) layer.Place(offset);
        if (_info == null) return;
        float score = page.ScoreOf(_index), before = position;
        position = page.PositionOf(score);
        ship.Speed = (position - before) / Math.Max(Time.Delta, 0.001f);
        float x = XOf(position, offset), label = Math.Clamp(x, LeftEnd, RightEnd);
        ship.Node.Rect!.Anchored = new(x, Waterline);
        // on the side where there is more room
        score_label.Node.Rect!.Anchored = new(label + (label > LeftHalf ? -160 : 160), Waterline);
        if (page.Targets.Count > 0) finish_line.Rect!.Anchored = new(XOf(page.PositionOf(page.Targets[^1]), offset), 0);
        for (int i = 0; i < boxes.Length && chests.Active; i++)
            if (boxes[i].Node.Active) boxes[i].Node.Rect!.Anchored = new(XOf(page.PositionOf(page.Targets[i]), offset), 0);
        ShowNumbers((int)score, page.PlaceOf(_index));
    }

    /// <summary>From the middle of the lane.</summary>
    private static float XOf(float position, float offset) => (position - offset - 0.5f) * RegattaTrack.Length;

    private void ShowNumbers(int score, int place)
    {
        if (score != shown_score) tx_score.Text = score.ToString(CultureInfo.InvariantCulture);
        shown_score = score;
        if (place == shown_place) return;
        // it has overtaken somebody, or somebody has overtaken it
        if (shown_place > 0) Tween.Punch(tx_rank.Node, new(0.4f), 0.35f, 2, 0.5f);
        shown_place = place;
        tx_rank.Text = place.ToString(CultureInfo.InvariantCulture);
        medal.Node.Active = place <= 3;
        if (place <= 3) medal.SetTexture("rawtexture", $"rank_{place}");
    }
}
