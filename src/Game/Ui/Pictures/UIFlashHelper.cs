using System.Collections;

namespace QuayMeadow.Game;

/// <summary>Lets a band of light run over a widget.</summary>
public sealed class UIFlashHelper : Component
{
    private const float OneSweep = 2;

    private Material? tempMaterial;
    private Graphic? m_graphic;

    public Graphic? mGraphic => Destroyed ? null : m_graphic ??= Node.Get<Graphic>();

    public static void s_SetFlashEffect(Graphic g, bool showFlash, bool loop, float delayTime, float width, float flashTime) =>
        g.Node.GetOrAdd<UIFlashHelper>().SetFlashEffect(showFlash, loop, delayTime, width, flashTime);

    /// <param name="showFlash">false ends it</param>
    /// <param name="loop">again and again, not only once</param>
    /// <param name="delayTime">seconds before it starts</param>
    /// <param name="width">of the band, as a share of the widget</param>
    /// <param name="flashTime">seconds from one side to the other</param>
    public void SetFlashEffect(bool showFlash, bool loop, float delayTime, float width, float flashTime)
    {
        StopRoutines();
        if (!showFlash)
        {
            mGraphic?.Material = null;
            return;
        }
        if (delayTime > 0) StartRoutine(DelayAction(delayTime, Begin));
        else Begin();

        void Begin()
        {
            if ((tempMaterial ??= MaterialManager.Instance.ui_flash?.Copy()) is not { } material) return;
            material.Set("_Width", width);
            material.Set("_FlashTime", flashTime);
            material.Set("_StartTime", (float)Time.SceneNow);
            mGraphic?.Material = material;
            if (!loop) StartRoutine(DelayAction(OneSweep, () => mGraphic?.Material = null));
        }
    }

    public IEnumerator DelayAction(float delay, Action callback)
    {
        yield return Wait.Seconds(delay);
        callback();
    }

    protected override void OnDisable()
    {
        tempMaterial = null;
        mGraphic?.Material = null;
    }
}
