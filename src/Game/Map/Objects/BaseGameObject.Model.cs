using System.Collections;

namespace QuayMeadow.Game;

// The model that it shows: taken from the pools, and given back.
public partial class BaseGameObject
{
    private string currentBundleName = "", currentAssetName = "";
    protected Node? current_child_obj;
    private bool is_loading;
    // asked for while another one was on its way: only the last one counts
    private (string[] Name, Action<BaseGameObject?>? Callback)? next_model;

    /// <summary>Shows a model. What lies in thick fog needs none, unless it is forced.</summary>
    /// <param name="res_name">bundle and asset</param>
    /// <param name="call_back">gets the object when the model can be seen, null when there is no such model</param>
    /// <param name="force_load">whatever the fog</param>
    public void SetModelName(string[] res_name, Action<BaseGameObject?>? call_back, bool force_load)
    {
        if (!force_load && m_data.type is not (OBJECT_TYPE.ACTOR or OBJECT_TYPE.BalloonGift) && m_data.GetFogGridType() == FogGridType.Full)
            call_back?.Invoke(this);
        else if (is_loading) next_model = (res_name, next_model?.Callback + call_back);
        else if (res_name[0] == currentBundleName && res_name[1] == currentAssetName) call_back?.Invoke(this);
        else
        {
            ReturnModel();
            currentBundleName = res_name[0];
            currentAssetName = res_name[1];
            is_loading = true;
            // not its own: who ends what an object does must not end this
            CoroutineManager.instance!.StartRoutine(CheckModelResourceExits(res_name, call_back));
        }
    }

    private IEnumerator CheckModelResourceExits(string[] res_name, Action<BaseGameObject?>? call_back)
    {
        if (MapFileUpdateManager.Instance.CheckFileNeedDownload(res_name[0])) yield return MapFileUpdateManager.Instance.DownloadFile(res_name[0], false);
        ObjectPoolManager.Instance().GetObject(res_name[0], res_name[1], model => OnModelArrived(res_name, model, call_back), false);
    }

    private void OnModelArrived(string[] res_name, Node? model, Action<BaseGameObject?>? call_back)
    {
        is_loading = false;
        if (Destroyed)
        {
            if (model != null) ObjectPoolManager.Instance().ReturnObject(res_name[0], res_name[1], model, false);
            (call_back + next_model?.Callback)?.Invoke(null);
            return;
        }
        if (model == null)
        {
            Logger.LogError($"资源不存在 ： {res_name[0]}/{res_name[1]}");
            // it may be there the next time
            currentBundleName = "";
            currentAssetName = "";
        }
        else ShowModel(model);
        call_back?.Invoke(model == null ? null : this);
        if (next_model is not { } next) return;
        next_model = null;
        SetModelName(next.Name, next.Callback, force_load: true);
    }

    private void ShowModel(Node model)
    {
        current_child_obj = model;
        model.SetLayer(MapLayer.MapUnit);
        model.SetParent(Node, false);
        model.LocalPosition = default;
        model.Get<PlainModel>()?.Show(m_data);
        SetRenderStyle(OBJ_RENDER_STYLE.NORMAL);
        SetRenderSortingOrder(m_data.GetSortingOrder());
        SetHideModel(IsHideModel);
        OnModelChanged();
    }

    private void ReturnModel()
    {
        if (current_child_obj != null) ObjectPoolManager.Instance().ReturnObject(currentBundleName, currentAssetName, current_child_obj, false);
        currentBundleName = "";
        currentAssetName = "";
        current_child_obj = null;
    }
}
