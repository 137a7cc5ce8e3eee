/*
 * Passes calls from WhackAMoleManager on to a canvas in the building's model. The canvas counts
 * seconds in a routine of its own and only shows them: the manager keeps the score and ends the
 * game. StartGame comes first, ShowIntegral as hits score, GameOver last; GameOver also resets the
 * canvas before a start and when it is disabled.
 */
using System.Collections;
using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>The moles' board: it counts down to the game, then the seconds that are left, and keeps the score.</summary>
[Building(BuildType.BuildWhackAMoleNoticeBoardGameObject)]
public sealed class BuildWhackAMoleNoticeBoardGameObject : BuildGameObject
{
    private BuildWhackAMoleNoticeBoardCanvas? Canvas => Node.InChildren<BuildWhackAMoleNoticeBoardCanvas>();

    /// <summary>
    /// The id must have a row; WhackAMoleManager checks that before it calls.
    /// </summary>
    public void StartGame(int whack_a_mole_id) => Canvas?.StartGame(WhackAMoleConfig.GetRow(whack_a_mole_id)!);
    public void ShowIntegral(int integral) => Canvas?.ShowIntegral(integral);
    public void GameOver() => Canvas?.GameOver();
}

/// <summary>What stands on the board.</summary>
public sealed class BuildWhackAMoleNoticeBoardCanvas : Component
{
    private const int LastSeconds = 5;

    public Node worth, count_down, center;
    public Label count_down_time, time, integral;
    public RawImage Image;

    private Routine? display;

    public void StartGame(WhackAMoleConfig game)
    {
        // Stops a countdown that may still run, so that two never write to the same labels.
        GameOver();
        integral.Text = "0";
        if (game.display_ioc is [var bundle, var picture]) Image.SetTexture(bundle, picture);
        display = StartRoutine(OnGame(game.timing));
    }

    public void ShowIntegral(int score)
    {
        integral.Text = string.Create(CultureInfo.InvariantCulture, $"X{score}");
        // A hit within 0.25 s of the last one finishes that punch first, so the new one does not
        // start from a size in between.
        Tween.Kill(integral.Node, complete: true);
        Tween.Punch(integral.Node, new(0.25f), 0.25f, 1, 0);
    }

    /// <summary>It says again what each is worth.</summary>
    public void GameOver()
    {
        display?.Stop();
        worth.Active = true;
        count_down.Active = center.Active = false;
    }

    // a model goes back to its pool, and comes out for another map
    protected override void OnDisable() => GameOver();

    private IEnumerator OnGame(int seconds)
    {
        worth.Active = false;
        count_down.Active = true;
        // WhackAMoleManager waits the same Intro before the first mole can come; only this shared
        // value keeps the two in step.
        for (int left = WhackAMoleConfig.Intro; left > 0; left--)
        {
            Show(count_down_time, left, ticks: true);
            yield return Wait.Seconds(1);
        }
        count_down.Active = false;
        center.Active = true;
        // A timing of 30 shows 30 down to 1 and ticks from 5; the 1 then stays until GameOver.
        for (int left = seconds; left > 0; left--)
        {
            Show(time, left, ticks: left <= LastSeconds);
            yield return Wait.Seconds(1);
        }
    }

    private static void Show(Label text, int seconds, bool ticks)
    {
        text.Text = seconds.ToString(CultureInfo.InvariantCulture);
        if (!ticks) return;
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.mole_tick);
        Tween.Kill(text.Node, complete: true);
        Tween.Punch(text.Node, new(0.3f), 0.3f, 1, 0);
    }
}
