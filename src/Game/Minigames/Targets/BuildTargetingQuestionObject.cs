namespace QuayMeadow.Game;

/// <summary>An owl with questions. Who has answered them all may try a lucky shot.</summary>
[Building(BuildType.TargetingQuestion)]
public sealed class BuildTargetingQuestionObject : TargetGameObject
{
    private bool HasQuestions => TargetingQuestionDataManager.Instance.GetQuestionStateByData(m_data);

    public override void OnClick()
    {
        if (HasQuestions) TargetingQuestionView.Show(m_data);
        else TargetingVariantView.Show(m_data);
    }
}
