using System.Collections;

namespace QuayMeadow.Game;

/// <summary>A voice tells something over the map; a touch goes on.</summary>
public sealed class VoiceoverTalkTrigger : StoryTrigger
{
    /// <summary>A text key.</summary>
    public string talk_text = "";

    /// <summary>The text appears as a whole; else letter by letter.</summary>
    public bool is_getting_out_gradually = true;

    /// <summary>Seconds that a text which appears as a whole is there at least.</summary>
    public float time;

    /// <summary>Seconds for a letter.</summary>
    public float wordForWordSpeed = 0.1f;

    private VoiceoverTalkHud? talk_hud_ex;
    private bool can_End;

    public override void OnEnterTrigger(StoryTriggerManager manager)
    {
        base.OnEnterTrigger(manager);
        talk_hud_ex = VoiceoverTalkHud.Take();
        if (talk_hud_ex == null)
        {
            GiveUp("there is no voice");
            return;
        }
        talk_hud_ex.wordForWordSpeed = wordForWordSpeed;
        talk_hud_ex.SetData(talk_text, is_getting_out_gradually);
        EventManager.Instance.RegisterEvent(EventConfig.EVENT_SCENE_TOUCH_DOWN, OnTouch);
        can_End = !is_getting_out_gradually;
        if (!can_End) StartRoutine(WaitCanEnd());
    }

    public override void OnEndTrigger()
    {
        Clear();
        base.OnEndTrigger();
    }

    public override void Clear()
    {
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_SCENE_TOUCH_DOWN, OnTouch);
        talk_hud_ex?.Return();
        talk_hud_ex = null;
    }

    private void OnTouch(object[] _)
    {
        if (!can_End || talk_hud_ex == null) return;
        if (!is_getting_out_gradually && !talk_hud_ex.wordforwordOver)
        {
            talk_hud_ex.WordForWordSetOver();
            return;
        }
        EventManager.Instance.UnRegisterEvent(EventConfig.EVENT_SCENE_TOUCH_DOWN, OnTouch);
        if (is_getting_out_gradually) talk_hud_ex.CloseGettingOutGradually(OnEndTrigger);
        else OnEndTrigger();
    }

    private IEnumerator WaitCanEnd()
    {
        yield return Wait.Seconds(time);
        can_End = true;
    }
}
