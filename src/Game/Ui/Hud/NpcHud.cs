namespace QuayMeadow.Game;

/// <summary>A sign over somebody's head: it goes where they go.</summary>
public class NpcHud : Component
{
    protected const string Bundle = "layout";

    /// <summary>Whom it hangs over; most often a person, but a house can speak too.</summary>
    [Unbound] public BaseGameObject? npc_obj;

    /// <summary>Takes a sign from the pool and hangs it up.</summary>
    public static T? Take<T>(string asset, BaseGameObject? over) where T : NpcHud
    {
        var sign = ObjectPoolManager.Instance().Take<T>(Bundle, asset, GUIManager.Instance.HUDController.MapSigns);
        sign?.Follow(over);
        return sign;
    }

    public void Follow(BaseGameObject? who)
    {
        npc_obj = who;
        Place();
    }

    public void Return()
    {
        npc_obj = null;
        // the object is named after its asset
        ObjectPoolManager.Instance().ReturnObject(Bundle, Node.Name, Node, true);
    }

    protected override void OnLateUpdate() => Place();

    protected virtual void Place()
    {
        if (npc_obj.Alive()) Node.LocalPosition = npc_obj.GetUIPosition(false, false, 0);
    }
}
