namespace QuayMeadow.Game;

/// <summary>What a voice tells in a story: over the map, and over the dark.</summary>
public sealed class VoiceoverTalkHud : Component
{
    private const string Bundle = "layout", Asset = "voiceover_talk_ui";
    private const float ComeSeconds = 6, GoSeconds = 2;

    public Label lbl_text;
    public CanvasGroup whole;
    public TypewriterEffectEx typewriter;

    /// <summary>Seconds for a letter.</summary>
    public float wordForWordSpeed;

    private string urt_talk_text = "";

    /// <summary>All letters are there.</summary>
    public bool wordforwordOver => !typewriter.IsSkippable();

    /// <summary>Null when its template is missing.</summary>
    public static VoiceoverTalkHud? Take() => ObjectPoolManager.Instance().Take<VoiceoverTalkHud>(Bundle, Asset, GUIManager.Instance.HUDController.FrontPanel);

    public void Return() => ObjectPoolManager.Instance().ReturnObject(Bundle, Asset, Node, true);

    /// <param name="talk_text">its key</param>
    /// <param name="is_getting_out_gradually">as a whole, else letter by letter</param>
    public void SetData(string talk_text, bool is_getting_out_gradually)
    {
        urt_talk_text = UtilsFunc.I18n(talk_text);
        if (is_getting_out_gradually) GettingOutGradually();
        else WordForWord();
    }

    public void GettingOutGradually()
    {
        Tween.Kill(whole);
        whole.Alpha = 0;
        lbl_text.Text = urt_talk_text;
        Tween.Fade(whole, 1, ComeSeconds);
    }

    public void CloseGettingOutGradually(Action OnEndTrigger)
    {
        Tween.Kill(whole);
        Tween.Fade(whole, 0, GoSeconds).OnDone(OnEndTrigger);
    }

    public void WordForWord()
    {
        Tween.Kill(whole);
        whole.Alpha = 1;
        typewriter.SetText(urt_talk_text, wordForWordSpeed);
    }

    public void WordForWordSetOver() => typewriter.SkipTypeText();
}
