/*
 * Collects what uncovered objects set off while fog is opened, and writes it into the form of the
 * request. A FogOpening hands one instance to each CheckUnlockFog call and only then, in AddTo,
 * calls UpdateFormData; what is added later misses the form.
 */
namespace QuayMeadow.Game;

public sealed partial class MapManager
{
    /// <summary>What the objects under opened fog set off. Ids stand in a row, each followed by a bar.</summary>
    public sealed class TriggerParams
    {
        public string triggered_task_id = "", triggered_task_sub_id = "", triggered_trader_id = "", triggered_building_id = "";

        /// <summary>The last one met; 0 = none.</summary>
        public int triggered_story_id;

        public void Add(BaseGameObjectData found)
        {
            if (found.task_id > 0) triggered_task_id += $"{found.task_id}|";
            if (found.sub_task_id > 0) triggered_task_sub_id += $"{found.sub_task_id}|";
            // Tasks are listed by their task ids, but a trader by the id of its map object.
            if (found.trader_id > 0) triggered_trader_id += $"{found.id}|";
            if (found.story_id > 0) triggered_story_id = found.story_id;
            if (Instance.CurMapId == MapIds.Home && found.type == OBJECT_TYPE.BUILD) triggered_building_id += $"{found.resource_id}|";
        }

        public void UpdateFormData(Form form)
        {
            Tell("task_main_id", triggered_task_id);
            Tell("task_sub_id", triggered_task_sub_id);
            Tell("map_trader_id", triggered_trader_id);
            if (triggered_story_id > 0) form.Add("story_id", triggered_story_id);
            Tell("resource_appear", triggered_building_id);

            void Tell(string name, string ids)
            {
                // An empty list adds no field; otherwise the last bar goes, so "5|9|" is sent as
                // "5|9".
                if (ids != "") form.Add(name, ids.TrimEnd('|'));
            }
        }
    }
}
