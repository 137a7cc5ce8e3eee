using System.Collections;
using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>A pack of the triple gift. It is locked until its turn comes; once taken, it turns over and shows its third of a picture.</summary>
public sealed class TripleGiftItemAdd : Component
{
    private const float ROTATE_ANIM_DURATION = 0.6f, AdmireSeconds = 1, StampSize = 10;

    public Node pack, btn_buy, img_back, obj_lock_root;
    public RawImage picture;
    public CanvasGroup canvas_grp_sold_out;

    private int index;

    private static TripleGiftDataManager Data => TripleGiftDataManager.Instance;

    /// <param name="place">from 0 on</param>
    /// <param name="taken">runs when the free one is the player's</param>
    public void SetData(int place, Action taken)
    {
        index = place;
        if (index == PaymentContinueConfig.Free) EventListener.Get(btn_buy).onClick = _ => Data.RequestClaimFreeGift(taken);
        EventListener.Get(obj_lock_root).onClick = static _ => HUDController.Tell("Purchase.text.01");
        EventListener.Get(img_back).onClick = static _ => HUDController.Tell("Purchase.text.04");
        picture.SetTexture(Data.Icon());
        picture.Uv = new(index / 3f, 0, 1 / 3f, 1);
        Refresh();
    }

    public void Refresh()
    {
        var state = Data.GetState(index);
        canvas_grp_sold_out.Node.Active = false;
        obj_lock_root.Active = state == TripleGiftItemState.Lock;
        pack.Active = state != TripleGiftItemState.SoldOut;
    }

    /// <summary>A stamp comes down on it; then it turns over.</summary>
    public IEnumerator BuyAnim()
    {
        var stamp = canvas_grp_sold_out.Node;
        stamp.Active = true;
        stamp.Scale = new(StampSize);
        canvas_grp_sold_out.Alpha = 0;
        Tween.Fade(canvas_grp_sold_out, 1, ROTATE_ANIM_DURATION).Ease(Ease.InOutQuad);
        yield return Tween.Scale(stamp, 1, ROTATE_ANIM_DURATION).Ease(Ease.InQuad);
        SoundManager.Instance().PlayEffect(SoundManager.audio_assets_config.general_confirm);
        yield return Wait.Seconds(AdmireSeconds);
        yield return Tween.ScaleX(Node, 0, ROTATE_ANIM_DURATION).Ease(Ease.InQuad);
        Refresh();
        yield return Tween.ScaleX(Node, 1, ROTATE_ANIM_DURATION).Ease(Ease.OutQuad);
    }

    /// <summary>The window may have closed while it turned.</summary>
    protected override void OnDisable()
    {
        Tween.Kill(Node);
        Node.Scale = Vector2.One;
    }
}
