namespace QuayMeadow.Game;

/// <summary>What somebody says in a story, with the two who talk. It takes no touches: each of them goes on with the story.</summary>
public sealed class NPCTalkView : LayoutBase
{
    private const float FadeSeconds = 0.2f, LargestFont = 40, SmallestFont = 24;

    public Label lbl_text, lbl_name_left, lbl_name_right;
    public RawImage tex_npc_icon1, tex_npc_icon2;
    public Node obj_left_name_root, obj_right_name_root;
    public CanvasGroup canvas_group;

    /// <summary>How large the one is who listens.</summary>
    public float no_talk_npc_scale = 0.8f;

    public override bool IsStaticDepth => true;

    public override void OnShow()
    {
        foreach (var view in (LayoutType[])[LayoutType.LevelUpView, LayoutType.PassStageAwardView, LayoutType.TraderView]) GUIManager.Instance.HideLayout(view);
        FadeIn(canvas_group, FadeSeconds);
    }

    /// <param name="left_npc_id">who stands on the left; 0 = nobody</param>
    /// <param name="right_npc_id">who stands on the right; 0 = nobody</param>
    /// <param name="talk_npc_id">which of them speaks</param>
    /// <param name="text">a text key; {0} in the text is the player's name</param>
    public void SetData(int left_npc_id, int right_npc_id, int talk_npc_id, string text)
    {
        Write(UtilsFunc.I18n(text, UserNames.OfPlayer));
        Show(tex_npc_icon1, obj_left_name_root, lbl_name_left, left_npc_id, left_npc_id == talk_npc_id);
        Show(tex_npc_icon2, obj_right_name_root, lbl_name_right, right_npc_id, right_npc_id == talk_npc_id);
    }

    /// <summary>A long speech is written smaller: the paper stays as large as it is.</summary>
    private void Write(string words)
    {
        var paper = lbl_text.Node.Rect!;
        lbl_text.Text = words;
        for (lbl_text.Font = LargestFont; lbl_text.Font > SmallestFont && lbl_text.PreferredHeight > paper.Height; lbl_text.Font--) { }
    }

    private void Show(RawImage portrait, Node plate, Label name, int npc_id, bool speaks)
    {
        portrait.Node.Active = npc_id != 0;
        portrait.Node.Scale = new(speaks ? 1 : no_talk_npc_scale);
        portrait.Colour = speaks ? Colour.White : SettingConfig.Instance.GreyColor;
        plate.Active = npc_id != 0 && speaks;
        if (NPCConfig.GetRow(npc_id) is not { } row) return;
        portrait.SetTexture(row.Portrait);
        name.Text = UserNames.Of(row);
    }
}
