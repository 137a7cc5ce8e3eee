namespace QuayMeadow.Game;

/// <summary>Shows a photo that the player has taken, in full size and with its title.</summary>
public sealed class CameraPhotoView : LayoutBase
{
    public RawImage imgPhoto;
    public Label lblTitle, lblWords;

    /// <param name="photoName">bundle and asset; anything else shows an empty frame</param>
    public void SetData(string[] photoName)
    {
        imgPhoto.SetTexture(photoName.Length == 2 ? photoName : null);
        var photo = ItemConfig.config.Values.FirstOrDefault(it => it.photo_image.Count == 2 && it.photo_image.SequenceEqual(photoName));
        (lblTitle.Text, lblWords.Text) = (UtilsFunc.I18n(photo?.name ?? ""), UtilsFunc.I18n(photo?.desc ?? ""));
    }
}
