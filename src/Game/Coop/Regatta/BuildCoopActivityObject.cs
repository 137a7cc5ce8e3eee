/*
 * Runs the regatta's stand on the map: its sign, its division look and its cheering. Init asks for
 * the regatta's data on the player's own island, OnModelChanged finds the division object in the
 * new model, and UpdatePerSecond keeps both the division and the cheer up to date.
 */
namespace QuayMeadow.Game;

/// <summary>From where the regatta is watched. Once an hour the crowd cheers, as long as it runs.</summary>
[Building(BuildType.CoopActivity)]
public sealed class BuildCoopActivityObject : BuildGameObject
{
    private const string Cheer = "animation";
    private const int Pause = 3600;

    private CoopDivisionObject? division_obj;
    /// <summary>
    /// The earliest Time.Now for the next cheer; 0 lets the first one start as soon as the regatta
    /// runs.
    /// </summary>
    private double next_cheer;

    /// <summary>
    /// The sign stays away while the cheer plays, and comes back after it if the stand is still
    /// calling.
    /// </summary>
    public BuildCoopActivityObject() => AddSign(CoopActivityBubble.Show, () => IsCalling && animator?.State.Name != Cheer, says: static bubble => bubble.SetData());

    private static CoopActivityDataManager Regatta => CoopActivityDataManager.Instance;
    public override bool IsCalling => Regatta.IsActivityPlaying() && (Regatta.new_activity_start || Regatta.have_task_finish);

    public override void Init(BaseGameObjectData data)
    {
        base.Init(data);
        next_cheer = 0;
        if (!MapManager.Instance.is_current_visit) Regatta.RequestActivityDate();
    }

    public override void OnModelChanged()
    {
        base.OnModelChanged();
        // Looked up again for each model, as the object belongs to the model's children; it may be
        // null, and ShowDivision then does nothing.
        division_obj = Node.InChildren<CoopDivisionObject>();
        ShowDivision();
    }

    public override void OnClick() => CoopActivityView.Show();

    public override void UpdatePerSecond()
    {
        base.UpdatePerSecond();
        ShowDivision();
        if (!Regatta.IsActivityPlaying() || Time.Now < next_cheer) return;
        // A cheer at 100 allows the next at 3700.
        next_cheer = Time.Now + Pause;
        animator?.Play(Cheer);
    }

    /// <summary>That of the cooperative to which the island's owner belongs.</summary>
    private void ShowDivision()
    {
        var club = MapManager.Instance.is_current_visit ? CoopDataManager.Instance.GetVisitCoop() : CoopDataManager.Instance.GetClubInfo();
        // Without a cooperative, or with a level below 1, division 1 is shown.
        division_obj?.SetData(Math.Max(1, club?.CurrentLevel ?? 1));
    }
}
