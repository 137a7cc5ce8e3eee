namespace QuayMeadow.Game;

// Smaller buildings that come and go with it, such as boats at a pier and trains at a station.
public partial class BuildGameObject
{
    /// <summary>Puts one on a place of its model. It does not belong to the model, which others will use after this building.</summary>
    /// <param name="resource_id">its row</param>
    /// <param name="place">a node of the model</param>
    protected BuildGameObject AddPart(int resource_id, Node place)
    {
        var data = new BaseGameObjectData { id = m_data.id, type = OBJECT_TYPE.BUILD, logic_pos = m_data.logic_pos, resource_id = resource_id };
        var part = AddBuilding(resource_id, new Node($"on {place.Name}", Node) { LocalPosition = place.Position - Node.Position });
        part.Init(data);
        data.mBaseGameObject = part;
        ShowPart(part);
        return part;
    }

    /// <summary>Shows a part as its record says.</summary>
    protected void ShowPart(BuildGameObject part) => part.SetModelName(part.Data.GetResName(), shown => { if (shown != null) MatchLooks(); }, force_load: true);

    protected static void RemovePart(BuildGameObject part)
    {
        part.Clear();
        part.Node.Destroy();
    }
}
