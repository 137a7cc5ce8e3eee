namespace QuayMeadow.Game;

/// <summary>The place of one egg in the model of a yard.</summary>
public sealed class PoultryyardSlot : Component
{
    public const int NoEgg = -1;

    /// <summary>Which of the eggs lies here.</summary>
    public int slot_index;

    private string current_pfb_name = "";
    private Node? eggs_obj;

    /// <param name="poultry_id">who has laid it, or <see cref="NoEgg"/></param>
    /// <param name="poultryyard_obj">the egg is drawn as the rest of it is</param>
    public void SetEgg(int poultry_id, BaseGameObject poultryyard_obj)
    {
        string name = poultry_id < 0 ? "" : $"m_b_egg_{poultry_id}";
        if (name == current_pfb_name) return;
        if (eggs_obj != null) ObjectPoolManager.Instance().ReturnObject(current_pfb_name, current_pfb_name, eggs_obj, false);
        eggs_obj = null;
        current_pfb_name = name;
        if (name != "") ObjectPoolManager.Instance().GetObject(name, name, egg => Put(name, egg, poultryyard_obj), false);
    }

    private void Put(string name, Node? egg, BaseGameObject yard)
    {
        if (egg == null) return;
        // meanwhile it may have been collected, or another one lies here
        if (Destroyed || eggs_obj != null || name != current_pfb_name)
        {
            ObjectPoolManager.Instance().ReturnObject(name, name, egg, false);
            return;
        }
        eggs_obj = egg;
        egg.SetParent(Node, false);
        egg.LocalPosition = default;
        egg.Active = true;
        if (!yard.Alive()) return;
        yard.SetRenderStyle(yard.render_style);
        yard.SetHideModel(yard.IsHideModel);
        yard.SetRenderSortingOrder(yard.render_order);
    }
}
