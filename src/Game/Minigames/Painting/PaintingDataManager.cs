using Player;

namespace QuayMeadow.Game;

/// <summary>What the owner of the map that is shown has painted.</summary>
public sealed class PaintingDataManager : SessionSingleton<PaintingDataManager>
{
    private CoatPaintList? paintDatas;

    [Reply("coat_paint_list", order: 1)]
    public void RpPaintDatas(CoatPaintList message)
    {
        paintDatas = message;
        EventManager.Instance.PostEvent(BuildPaintingComponent.PaintingUpdateEvent);
    }

    /// <param name="resourceId">of the building that shows it</param>
    public CoatPaint? GetPaintingData(int resourceId) => paintDatas?.CoatPaints.Find(it => it.ResourceId == resourceId);
}

internal static class PaintedPictures
{
    extension(Texture texture)
    {
        /// <summary>Takes a painted picture, and its size; false when the text is none.</summary>
        public bool LoadPicture(string text)
        {
            var bytes = new byte[text.Length];
            return Convert.TryFromBase64String(text, bytes, out int count) && count > 0 && texture.LoadJpeg(bytes[..count]);
        }
    }
}
