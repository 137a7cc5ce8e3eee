/*
 * Runs the dialogue with an owl, one question at a time. RefreshUI draws the question at the place
 * the data manager reports, and a tap sends the chosen answer through that manager. The verdict
 * returns as an event: a right answer is highlighted for a moment and RefreshUI runs again, a
 * wrong one closes the window with the failing story. Once the place reaches the number of
 * questions, the passing story plays and the map refresh waits for its end; otherwise OnHide
 * refreshes the map.
 */
using System.Collections;

namespace QuayMeadow.Game;

/// <summary>An owl asks, and shows four answers. With a wrong one the player is sent away to think.</summary>
public sealed class TargetingQuestionView : BuildingWindow
{
    private const float AdmireSeconds = 1;

    public Label lbl_progress, lbl_question;
    public Label[] lbl_answers;
    public Image[] img_answers;
    public Colour txt_normal_color, txt_hilight_color;
    public Sprite spr_btn_normal, spr_btn_rightly;

    // then the owl has the last word before the map changes
    private bool has_passed;

    private static TargetingQuestionDataManager Data => TargetingQuestionDataManager.Instance;
    private TargetingQuestionConfig Questions => TargetingQuestionDataManager.GetQuestionConfigByObjectData(m_building_data!);

    public static void Show(BaseGameObjectData data)
    {
        Approach(data, below: -1);
        GUIManager.Instance.ShowLayout<TargetingQuestionView>(view => view.SetData(data));
    }

    public override void OnShow()
    {
        base.OnShow();
        has_passed = false;
        Listen(EventConfig.TARGETING_QUESTION_INFO_UPDATE, OnRpHuntingAnswerInfo);
    }

    public override void OnHide()
    {
        StopRoutines();
        if (!has_passed) MapManager.Instance.LateRefreshServerDatas();
        base.OnHide();
    }

    public void SetData(BaseGameObjectData data)
    {
        SetBuilding(data);
        RefreshUI();
    }

    public void RefreshUI()
    {
        int count = Questions.sub_question_ids.Length, place = Data.GetAnswerProgressByUniqueId(m_building_data!.id);
        // Places count from 0: with three questions, 0 to 2 still ask and 3 means done. Leaving
        // here also keeps GetCurSubCfgByData from indexing past the last question.
        if (place >= count)
        {
            AnswerCorrectly();
            return;
        }
        var question = Data.GetCurSubCfgByData(m_building_data!);
        lbl_progress.Text = $"{UtilsFunc.I18n("question.title1")}:{place + 1}/{count}";
        lbl_question.Text = $"{UtilsFunc.I18n("question.title2", place + 1)} {UtilsFunc.I18n(question.key_question)}";
        // The button and the answer are separate numbers: with list_index 0 and cfg_index 2, the
        // first button shows Answers[2] and sends 2.
        foreach (var answer in Data.GetAnswerOrder(m_building_data!.id).answers)
        {
            int button = answer.list_index;
            Mark(button, right: false);
            lbl_answers[button].Text = UtilsFunc.I18n(question.Answers[answer.cfg_index]);
            EventListener.Get(img_answers[button].Node).onClick = _ =>
            {
                Data.last_success_select = button;
                Data.RequestAnswer(answer.cfg_index, m_building_data!.id);
            };
        }
    }

    private void OnRpHuntingAnswerInfo(object[] args)
    {
        // The same event also comes without arguments when only the list has changed; that is no
        // verdict and must not end the window.
        if (args is not [TargetingQuestionDataManager.IsAnswerRight, var right, ..]) return;
        if (right is true) StartRoutine(AnswerRightlyCor());
        else AnswerWrongly();
    }

    private IEnumerator AnswerRightlyCor()
    {
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.answer_right);
        Mark(Data.last_success_select, right: true);
        ButtonEffect.Bounce(img_answers[Data.last_success_select].Node);
        // RequestAnswer reads the place at the moment of the tap, so a tap during the pause could
        // count for the next question. RefreshUI sets the real handlers again.
        foreach (var answer in img_answers) EventListener.Get(answer.Node).onClick = static _ => { };
        yield return Wait.Seconds(AdmireSeconds);
        RefreshUI();
    }

    private void AnswerWrongly()
    {
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.answer_wrong);
        LeaveWith(Questions.story_fail);
    }

    private void AnswerCorrectly()
    {
        // Must be set before hiding, since OnHide reads it to decide whether to refresh the map at
        // once.
        has_passed = true;
        LeaveWith(Questions.story_pass);
        // the view is gone by then
        CoroutineManager.instance!.StartRoutine(RefreshMapAfterStoryEnd());
    }

    private void LeaveWith(int story)
    {
        Hide();
        StoryDataManager.Instance.TriggerStoryByID(story, false, 0);
    }

    private static IEnumerator RefreshMapAfterStoryEnd()
    {
        yield return Wait.Until(static () => !StoryDataManager.Instance.is_story_playing);
        MapManager.Instance.LateRefreshServerDatas();
    }

    private void Mark(int button, bool right)
    {
        img_answers[button].Sprite = right ? spr_btn_rightly : spr_btn_normal;
        lbl_answers[button].Colour = right ? txt_hilight_color : txt_normal_color;
    }
}
