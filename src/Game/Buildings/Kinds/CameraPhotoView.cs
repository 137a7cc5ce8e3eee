namespace QuayMeadow.Game;

/// <summary>Shows a photo that the player has taken, in full size.</summary>
public sealed class CameraPhotoView : LayoutBase
{
    public Node mask, btnClose;
    public RawImage imgPhoto;

    /// <param name="photoName">bundle and asset; anything else shows an empty frame</param>
    public void SetData(string[] photoName) => imgPhoto.SetTexture(photoName.Length == 2 ? photoName : null);

    public override void OnShow() => EventListener.Get(mask).onClick = EventListener.Get(btnClose).onClick = Hide;
}
