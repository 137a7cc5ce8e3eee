/*
 * Runs the cooking in one pan, from the countdown over the swinging marker to the mark for the
 * result. StartCountdown prepares a new game, and Refresh starts the marker once no countdown
 * runs. StopCooking hands the score to PanFriedDataManager, whose change event leads back to
 * Refresh, which then shows the mark. Speed, marker place and start time are saved under the
 * building's id, so a panel opened again goes on with the same values. SetData must run before the
 * first update, because that ticks the game made there.
 */
using System.Collections;
using System.Globalization;
using System.Numerics;
using Player;

namespace QuayMeadow.Game;

/// <summary>The dish on the fire: after a countdown a marker swings along the bar, from raw to burnt, until the player stops it.</summary>
public sealed class PanFriedCookPanel : Component
{
    // each pan has its own: what it was doing goes on after a restart
    private const string COOK_GAME_TEMP_SAVE_VALUE_KEY = "COOK_GAME_TEMP_SAVE_VALUE", COOK_GAME_TEMP_SAVE_SPEED_KEY = "COOK_GAME_TEMP_SAVE_SPEED_VALUE",
        COOK_GAME_START_TIME_KEY = "COOK_GAME_START_TIME";

    /// <summary>
    /// A score is a number of these steps, so a place of 3.5 units is score 7.
    /// </summary>
    private const float score_step = 0.5f, FirstWait = 0.5f, PopSeconds = 0.35f;
    private const int SizzlingPan = 10823, Tasty = 3;

    public RawImage raw_cooked_icon;
    /// <summary>Lies on the pan.</summary>
    public Node dish;
    public Node tick, btn_claim_reward, ef_cooked_icon, ef_fire, ef_smoke;
    public PressFeel btn_cook_end;
    /// <summary>The countdown, in the order in which it is shown.</summary>
    public Node[] raw_tick_number;
    /// <summary>What is said to the result, the worst first.</summary>
    public Node[] raw_level_icons;
    public Vector2 tick_start_pos, tick_end_pos;
    public float max_score, tick_move_speed_min, tick_move_speed_max, text_animate_time, text_wait_time;

    private CookSteakGame cook_game = null!;
    private BaseGameObjectData? building;
    private BuildingWindow window = null!;
    private Routine? countdown;

    private PanFriedData? Pan => building == null ? null : PanFriedDataManager.Instance.GetPanFriedData(building.id);

    private bool is_starting_cook => countdown is { Running: true };

    public void SetData(BaseGameObjectData building)
    {
        this.building = building;
        // A countdown left from the pan shown before would otherwise end in a Refresh of this one.
        countdown?.Stop();
        cook_game = new CookSteakGame(max_score, score_step);
        cook_game.SetPosPercent(UtilsFunc.GetFloat(KeyOf(COOK_GAME_TEMP_SAVE_VALUE_KEY)));
        ShowOnly(raw_tick_number, -1);
        ShowOnly(raw_level_icons, -1);
    }

    /// <summary>Shows the pan as it is; only for one that has something in it.</summary>
    public void Refresh()
    {
        if (Pan is not { } pan) return;
        bool cooked = pan.State == (int)PanFriedState.CookEnd;
        if (cooked) countdown?.Stop();
        bool on_fire = !cooked && !is_starting_cook;
        // Refresh runs on every change of the data; a marker that swings already is left alone, as
        // StartPlay would put it back to 0.
        if (on_fire && !cook_game.is_play) StartPlay();
        ef_fire.Active = ef_smoke.Active = on_fire;
        ef_cooked_icon.Active = btn_claim_reward.Active = cooked;
        btn_cook_end.Node.Active = !cooked;
        // During the countdown the button is visible but can't be used yet.
        btn_cook_end.Usable = on_fire;
        btn_cook_end.Node.SetButtonEffect(on_fire, false);
        if (cooked)
        {
            raw_cooked_icon.SetTexture(PanFriedDataManager.GetCookedIcon(pan, (int)MathF.Ceiling(pan.Score * score_step * 10)));
            // The table counts marks from 1 and the array from 0: mark 3 is index 2, and no mark
            // becomes -1, which ShowMark ignores.
            ShowMark(PanFriedDataManager.GetScoreLevelIconIndex(pan.Score) - 1);
        }
        else
        {
            raw_cooked_icon.SetTexture(new BagItemData(SizzlingPan).icon);
            // Hiding the old mark also lets the same one pop up again after the next cooking,
            // since ShowMark skips a mark that is still active.
            ShowOnly(raw_level_icons, -1);
        }
    }

    public void StartCountdown()
    {
        if (building == null) return;
        // The speed is drawn once for each cooking and saved, so opening the window again does not
        // change it.
        UtilsFunc.SetFloat(KeyOf(COOK_GAME_TEMP_SAVE_SPEED_KEY), RandomSpeed());
        UtilsFunc.SetFloat(KeyOf(COOK_GAME_TEMP_SAVE_VALUE_KEY), 0);
        // The pan may have been refreshed before this call and have stamped a start time; emptying
        // it lets StartPlay stamp the end of the countdown.
        UtilsFunc.SetString(KeyOf(COOK_GAME_START_TIME_KEY), "");
        cook_game = new CookSteakGame(max_score, score_step);
        countdown?.Stop();
        // The routine must be running before Refresh, or the marker would start at once.
        countdown = StartRoutine(CountDown());
        Refresh();
    }

    protected override void OnCreate()
    {
        window = Node.InParents<BuildingWindow>()!;
        EventListener.Get(btn_cook_end.Node).onClick = _ => StopCooking();
        EventListener.Get(btn_claim_reward).onClick = _ =>
        {
            if (Pan is { State: (int)PanFriedState.CookEnd } pan) GUIManager.Instance.ShowLayout<PanFriedClaimRewardView>(view => view.SetData(pan));
        };
    }

    protected override void OnUpdate()
    {
        cook_game.Tick(Time.Delta);
        dish.Position = window.drag_root.Position;
        tick.LocalPosition = new(Vector2.Lerp(tick_start_pos, tick_end_pos, cook_game.GetPosPercent()), 0);
    }

    /// <summary>
    /// A countdown cut off here is not resumed: the next Refresh of a dish on the fire starts the
    /// marker directly.
    /// </summary>
    protected override void OnDisable() => countdown?.Stop();

    /// <summary>
    /// An index of -1 hides them all.
    /// </summary>
    private static void ShowOnly(Node[] nodes, int index)
    {
        for (int i = 0; i < nodes.Length; i++) nodes[i].Active = i == index;
    }

    private static void Pop(Node node, float seconds)
    {
        Tween.Kill(node);
        node.Scale = default;
        Tween.Scale(node, 1, seconds).Ease(Ease.OutBack);
    }

    private float RandomSpeed() => float.Lerp(tick_move_speed_min, tick_move_speed_max, Random.Shared.NextSingle());

    private string KeyOf(string key) => $"{key}_{building!.id}";

    private IEnumerator CountDown()
    {
        yield return Wait.Seconds(FirstWait);
        for (int i = 0; i < raw_tick_number.Length; i++)
        {
            ShowOnly(raw_tick_number, i);
            Pop(raw_tick_number[i], text_animate_time);
            yield return Wait.Seconds(text_wait_time);
        }
        ShowOnly(raw_tick_number, -1);
        // The routine still runs at this point, so without clearing the field Refresh would take
        // the countdown as going on and not start the marker.
        countdown = null;
        Refresh();
    }

    /// <summary>From now on the time counts, also for who has left the countdown. Who comes back to a dish on the fire has lost none of it.</summary>
    private void StartPlay()
    {
        cook_game.StartPlay(UtilsFunc.GetFloat(KeyOf(COOK_GAME_TEMP_SAVE_SPEED_KEY), RandomSpeed()));
        // An existing start time is kept, so closing and opening the window does not set the clock
        // back.
        if (UtilsFunc.GetString(KeyOf(COOK_GAME_START_TIME_KEY)) is null or "")
            UtilsFunc.SetString(KeyOf(COOK_GAME_START_TIME_KEY), TimeManager.Instance.GetServerTimeMS().ToString(CultureInfo.InvariantCulture));
    }

    private void StopCooking()
    {
        // A tap counts only while the marker swings and the pan is still cooking, so a second tap
        // sends nothing.
        if (is_starting_cook || !cook_game.is_play || Pan is not { State: (int)PanFriedState.StartCook } pan) return;
        // Rounds to the nearest step: at 2.3 units four whole steps leave 0.3, more than half a
        // step, which gives 5.
        int score = cook_game.StopPlay();
        // SetData reads this to put the marker back where it was stopped.
        UtilsFunc.SetFloat(KeyOf(COOK_GAME_TEMP_SAVE_VALUE_KEY), cook_game.GetPosPercent());
        PanFriedDataManager.Instance.RequestSave(building!.id, pan.ItemId, score, ElapsedMilliseconds());
        bool good = PanFriedDataManager.GetScoreLevelIconIndex(score) >= Tasty;
        SoundManager.Instance().PlayEffect(good ? SoundManager.audio_assets_config.item_finish : SoundManager.audio_assets_config.general_confirm);
    }

    /// <summary>Since the countdown was over; 0 when nobody knows.</summary>
    private int ElapsedMilliseconds() =>
        long.TryParse(UtilsFunc.GetString(KeyOf(COOK_GAME_START_TIME_KEY)), CultureInfo.InvariantCulture, out long start)
            ? (int)Math.Clamp((long)TimeManager.Instance.GetServerTimeMS() - start, 0, int.MaxValue) : 0;

    private void ShowMark(int mark)
    {
        // told again by the server
        if (mark < 0 || raw_level_icons[mark].Active) return;
        ShowOnly(raw_level_icons, mark);
        Pop(raw_level_icons[mark], PopSeconds);
    }
}
