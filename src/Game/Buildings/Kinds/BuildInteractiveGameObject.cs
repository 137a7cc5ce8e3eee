using System.Collections;
using System.Globalization;

namespace QuayMeadow.Game;

/// <summary>
/// A building that puts on a show when it is tapped: music, movement, another light, something in the air. The next tap ends it.
/// Of each of them there is one on a map: who begins one ends the whole show of another that has it.
/// </summary>
[Building(BuildType.PlayerInteractive)]
public sealed class BuildInteractiveGameObject : BuildGameObject
{
    private static readonly Dictionary<int, BuildInteractiveGameObject> dic_build = [];

    // whose show is beginning or ending: others wait until it has
    private static BuildInteractiveGameObject? busy;

    private InteractiveConfig config = new();
    // by step: it is on, and the next tap ends it
    private bool[] is_revert_arr = [];
    private Node? scene_particle;
    private Routine? counted;
    // an animation plays its first round undisturbed
    private bool is_click_play_ani = true, is_moving;

    private enum Step { Music = 1, Movement, Light, SceneEffect }

    public override bool IsWorking() => is_moving;

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        config = InteractiveConfig.GetRow(build_config.interactive_id) ?? new();
        is_revert_arr = new bool[config.interactive_que.Length];
        dic_build[GetID()] = this;
    }

    public override void OnClick()
    {
        if (busy == null) StartRoutine(InteractiveStart());
        else HUDController.Tell("homelike.desc19");
    }

    /// <summary>Guests may listen too.</summary>
    public override void OnClickOthers() => OnClick();

    /// <summary>Whether a step of a kind is on.</summary>
    public bool IsHaveSameFunc(int type)
    {
        for (int i = 0; i < is_revert_arr.Length; i++)
            if (is_revert_arr[i] && TypeOf(i)?.type == type) return true;
        return false;
    }

    public void StopAllInteractive()
    {
        for (int i = 0; i < is_revert_arr.Length; i++)
        {
            if (!is_revert_arr[i]) continue;
            is_revert_arr[i] = false;
            Take(i, is_revert: true);
        }
        scene_particle?.Destroy();
        scene_particle = null;
    }

    public void PlayMusic(string name, bool is_revert)
    {
        if (!is_revert) StopOthers(Step.Music);
        string? music = is_revert ? MapConfig.GetRow(MapManager.Instance.CurMapId)?.bgm : name;
        if (!string.IsNullOrEmpty(music)) SoundManager.Instance().PlayBGM(music);
    }

    /// <param name="name">for designers</param>
    /// <param name="loop_time">how often; 0 = until it is switched off</param>
    /// <param name="is_revert">ends it</param>
    /// <param name="index">the step; it stays off while another movement has not played its first round</param>
    public void PlayAni(string name, int loop_time, bool is_revert, int index)
    {
        if (!is_revert && !is_click_play_ani)
        {
            is_revert_arr[index] = false;
            return;
        }
        counted?.Stop();
        Move(!is_revert);
        is_click_play_ani = is_revert;
        if (!is_revert && loop_time > 0) counted = StartRoutine(Count(loop_time, index));
    }

    /// <param name="value">of the whole map; 1 = day</param>
    /// <param name="is_hide_ui">without the main menu</param>
    /// <param name="is_revert">ends it</param>
    public void LightControl(float value, bool is_hide_ui, bool is_revert)
    {
        if (is_revert)
        {
            MapManager.Instance.RevertBgBrightness();
            if (is_hide_ui) MainMenuView.Show(true);
            return;
        }
        StopOthers(Step.Light);
        LightMask.instance?.SetBgBrightness(value, is_fade: true);
        if (is_hide_ui) GUIManager.Instance.HideLayout(LayoutType.MainMenuView);
    }

    public void PlaySceneEffect(string bname, string aname, bool is_revert)
    {
        if (!is_revert) StopOthers(Step.SceneEffect);
        if (scene_particle.Alive()) scene_particle.Active = !is_revert;
        else if (!is_revert) ObjectPoolManager.Instance().GetObject(bname, aname, effect =>
        {
            // the show may be over by now, and the map gone
            if (effect == null) return;
            if (Destroyed || MapBgObj.instance is not { } ground || scene_particle.Alive() || !IsHaveSameFunc((int)Step.SceneEffect))
            {
                effect.Destroy();
                return;
            }
            effect.SetParent(ground.Node, false);
            effect.LocalPosition = default;
            effect.Active = true;
            scene_particle = effect;
        }, false);
    }

    protected override void OnDisable()
    {
        StopAllInteractive();
        if (busy == this) busy = null;
        dic_build.Remove(GetID());
    }

    private InteractiveTypeConfig? TypeOf(int step) => InteractiveTypeConfig.GetRow(config.interactive_que[step]);

    private IEnumerator InteractiveStart()
    {
        busy = this;
        for (int i = 0; i < is_revert_arr.Length; i++)
        {
            bool was_on = is_revert_arr[i];
            is_revert_arr[i] = !was_on;
            Take(i, was_on);
            if (config.interval_time.ElementAtOrDefault(i) is > 0 and var pause) yield return Wait.Seconds(pause);
        }
        busy = null;
    }

    private void Take(int step, bool is_revert)
    {
        if (TypeOf(step) is not { } row) return;
        string first = row.@params.FirstOrDefault() ?? "";
        switch ((Step)row.type)
        {
            case Step.Music:
                PlayMusic(first, is_revert);
                break;
            case Step.Movement:
                string[] parts = first.Split('*');
                PlayAni(parts[0], parts.Length > 1 ? int.Parse(parts[1], CultureInfo.InvariantCulture) : 0, is_revert, step);
                break;
            case Step.Light:
                LightControl(float.Parse(first, CultureInfo.InvariantCulture), row.@params.Count == 2, is_revert);
                break;
            case Step.SceneEffect:
                PlaySceneEffect(first, row.@params[1], is_revert);
                break;
        }
    }

    private void StopOthers(Step step)
    {
        foreach (var other in dic_build.Values.ToArray())
            if (other != this && other.IsHaveSameFunc((int)step)) other.StopAllInteractive();
    }

    private void Move(bool moves)
    {
        is_moving = moves;
        SetIsWorking(moves, true);
    }

    private IEnumerator Count(int rounds, int index)
    {
        float round = animator?.Clips.LastOrDefault(static it => it.Name.Contains("work", StringComparison.Ordinal))?.Length ?? 0;
        yield return Wait.Seconds(round);
        is_click_play_ani = true;
        yield return Wait.Seconds(round * (rounds - 1));
        is_revert_arr[index] = false;
        Move(false);
    }
}
