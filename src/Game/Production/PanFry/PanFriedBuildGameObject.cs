namespace QuayMeadow.Game;

/// <summary>A pan. It sizzles until its dish is taken; one that was left in it hangs over it.</summary>
[Building(BuildType.PanFried)]
public sealed class PanFriedBuildGameObject : BuildGameObject
{
    private readonly List<int> left_dish = [];

    public override bool IsWorking() => PanFriedDataManager.Instance.GetState(GetID()) != PanFriedState.Prepare;

    public override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        left_dish.Clear();
        if (PanFriedDataManager.Instance.GetPanFriedData(GetID()) is { State: (int)PanFriedState.CookEnd } pan) left_dish.Add(pan.ItemId);
        // who takes it sees it in the window
        CorrectOutputHuds(left_dish);
    }

    public override void OnClick()
    {
        BuildingWindow.Approach(m_data);
        GUIManager.Instance.ShowLayout<PanFriedView>(view => view.SetData(m_data));
    }
}
