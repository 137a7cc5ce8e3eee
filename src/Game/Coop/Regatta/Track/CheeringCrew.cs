namespace QuayMeadow.Game;

/// <summary>The faces of those who have rowed this week. They hop when there is something to be glad of.</summary>
public sealed class CheeringCrew : Component
{
    public AvatarPicture[] faces;

    private bool is_cheering;

    public void SetData(bool is_cheering)
    {
        this.is_cheering = is_cheering;
        var crew = CoopDataManager.Instance.GetClubInfo()?.CooperativeMembers.FindAll(static it => it.IsJoinMatch) ?? [];
        for (int i = 0; i < faces.Length; i++)
        {
            faces[i].Node.Parent!.Active = i < crew.Count;
            if (i < crew.Count) faces[i].SetData(crew[i].UserId, crew[i].Avatar);
        }
    }

    protected override void OnUpdate()
    {
        const float Hops = 5.5f, Height = 26;
        for (int i = 0; i < faces.Length; i++)
            faces[i].Node.Rect!.Anchored = new(0, is_cheering ? Math.Abs(MathF.Sin((float)(Time.SceneNow % 1000) * Hops + i * 1.3f)) * Height : 0);
    }
}
