/*
 * SetData must come first: it decides whether the chest is locked, still to be reached or reached,
 * and keeps the picture that Open needs. Open then spreads the goods around the lid and notes how
 * many there are, and FlyHome sends that many off one after another. Close hides the goods and
 * undoes the scaling, also when the show is cut short.
 */
using System.Collections;
using Player;

namespace QuayMeadow.Game;

/// <summary>A chest that a cooperative opens with enough points.</summary>
public sealed class CoopActivityTargetRewardItem : Component
{
    private const float Pale = 0.61f, SwellSeconds = 1.5f, FlySeconds = 0.6f, NextSeconds = 0.3f;

    /// <summary>
    /// One picture serves three targets: indexes 0 to 2 take the first, 3 to 5 the second, and 6
    /// and up the last.
    /// </summary>
    private static readonly string[] pictures = ["chest3", "chest2", "chest239"];

    public Image chest;
    /// <summary>The points that are still to be made.</summary>
    public Node target;
    public Label tx_target;
    /// <summary>The division that has so many chests.</summary>
    public Image img_division;
    /// <summary>What was in it.</summary>
    public RewardItemEx[] rewards;

    private string picture = "";
    private int inside;

    public int Points { get; private set; }
    public bool IsReached { get; private set; }

    /// <summary>Later chests are finer.</summary>
    public static string PictureOf(int index) => pictures[Math.Min(index / 3, pictures.Length - 1)];

    /// <param name="index">which of the week's targets</param>
    /// <param name="division">in which the cooperative races</param>
    public void SetData(int index, int division)
    {
        var regatta = CoopActivityDataManager.Instance;
        // Without a config row or a target at this index the points are 0.
        Points = CooperativeActivityConfig.GetRow(regatta.GetCurConfigID())?.target.ElementAtOrDefault(index)?.target_point ?? 0;
        // The index starts at 0, so a limit of 5 leaves 0 to 4 open and locks 5.
        bool is_locked = index >= CoopActivityDataManager.GetChestUpLimitByDivision(division);
        IsReached = !is_locked && regatta.GetCoopTotalScore() >= Points;
        picture = PictureOf(index);
        chest.SetSprite("chest", picture);
        chest.Colour = Colour.White.WithAlpha(IsReached ? 1 : Pale);
        target.Active = !is_locked && !IsReached;
        tx_target.Text = $"{Points}";
        img_division.Node.Active = is_locked;
        // Finds the lowest division id whose reward_num_max exceeds the index: index 5 needs at
        // least 6. If there is none, the id is 0.
        if (is_locked) img_division.SetDivision(CoopRankDistributionConfig.config.Values.Where(it => it.reward_num_max > index).Select(static it => it.id).DefaultIfEmpty().Min());
        RewardFlight.Hide(rewards);
    }

    public void Open(List<StructIDNum> goods)
    {
        // Goods beyond the number of reward slots are not shown; Fly and PlaceOf rely on this
        // count.
        inside = Math.Min(goods.Count, rewards.Length);
        (target.Active, img_division.Node.Active, chest.Colour) = (false, false, Colour.White);
        chest.SetSprite("chest", picture + "_open");
        Tween.Punch(chest.Node, new(0.3f), 0.4f, 2, 0.5f);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.click_chest);
        RewardItemEx.Fill(rewards, goods);
        for (int i = 0; i < inside; i++)
        {
            var good = rewards[i].Node;
            good.Rect!.Anchored = default;
            good.Scale = new(0.4f);
            Tween.Scale(good, 1, SwellSeconds).Ease(Ease.OutElastic);
            // Three goods land at x -62, 0 and 62 with heights 62, 88 and 62. A single one has its
            // own place, since the spread divides by the count less one.
            Tween.Anchored(good, PlaceOf(i), 0.3f).Ease(Ease.OutBack);
        }
    }

    public void FlyHome() => StartRoutine(Fly());

    public void Close()
    {
        RewardFlight.Hide(rewards);
        // The punch in Open may have been stopped halfway, so the scale is set back.
        chest.Node.Scale = new(1);
    }

    /// <summary>Around the open lid.</summary>
    private System.Numerics.Vector2 PlaceOf(int i) => inside == 1 ? new(0, 76) : new(float.Lerp(-62, 62, i / (inside - 1f)), 62 + 26 * MathF.Sin(MathF.PI * i / (inside - 1)));

    private IEnumerator Fly()
    {
        for (int i = 0; i < inside; i++)
        {
            var good = rewards[i];
            // The swell lasts 1.5 seconds and may still be running, so it is ended before the
            // flight starts.
            Tween.Kill(good.Node);
            var place = GUIManager.Instance.posHelper.GetTransformByItemId(good.item_id, good.item_id >= BagDataManager.BUILD_BEGIN);
            TweenHelper.DOMoveParabola(good.Node, place.Position, FlySeconds, false, () => good.Node.Active = false);
            // Shorter than a flight, so two goods can be in the air at once. With three goods the
            // routine ends after 0.9 seconds, while the last lands at 1.2.
            yield return Wait.Seconds(NextSeconds);
        }
    }
}
