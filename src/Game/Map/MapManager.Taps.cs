using System.Numerics;

namespace QuayMeadow.Game;

// What a tap on the map does.
public sealed partial class MapManager
{
    public void OnClickScene(BaseGameObject? cur_down_obj, Cell cur_down_pos, bool show_nearby, bool ignore_story) => throw new NotImplementedException();
    public void OnClickSceneObj(BaseGameObject click_gameobject, bool show_nearby, bool ignore_story) => throw new NotImplementedException();
    public void SelectResObject(BaseGameObject? obj, bool show_nearby) => throw new NotImplementedException();
    public int GetLockTaskId(BaseGameObjectData data) => throw new NotImplementedException();
    public void PlayerClickSenceEffect(Vector3 pos, bool is_fog) => throw new NotImplementedException();
    public void PlayClickEffect(Vector2 screen_pos) => throw new NotImplementedException();
}
