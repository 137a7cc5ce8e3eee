namespace QuayMeadow.Game;

/// <summary>A bubble over a building. It comes when there is something to say, and goes when there is not.</summary>
internal sealed class Sign(BuildGameObject building, Func<BaseGameObject, hud_object_info?> show, Func<bool> when, Action<hud_object_info>? says, bool for_guests)
{
    private hud_object_info? bubble;

    // who has left the map lets all bubbles go: this one may hang elsewhere by now
    private bool IsUp => bubble?.HangsOver(building.Data) == true;

    public void Check(bool is_guest, bool has_room)
    {
        if (for_guests != is_guest || !is_guest && !has_room || !when())
        {
            TakeDown();
            return;
        }
        if (IsUp) bubble!.UpdatePosition();
        else bubble = show(building);
        if (bubble != null) says?.Invoke(bubble);
    }

    public void TakeDown()
    {
        if (IsUp) bubble!.Hide();
        bubble = null;
    }
}
