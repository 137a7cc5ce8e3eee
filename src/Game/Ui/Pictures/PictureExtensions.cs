namespace QuayMeadow.Game;

/// <summary>Pictures by the names of their bundle and asset, as tables carry them.</summary>
public static class ImageExtension
{
    extension(Image image)
    {
        public void SetSprite(string b_name, string a_name, Action? callback = null, bool clear = false) =>
            image.Node.GetOrAdd<ImageHelper>().SetSprite(b_name, a_name, callback, clear);

        public void SetSprite() => image.Node.GetOrAdd<ImageHelper>().SetSprite();
    }
}

/// <inheritdoc cref="ImageExtension"/>
public static class RawImageExtension
{
    extension(RawImage image)
    {
        public void SetTexture(string b_name, string a_name, Action? callback = null, bool clear = false) =>
            image.Node.GetOrAdd<RawImageHelper>().SetTexture(b_name, a_name, callback, clear);

        public void SetTexture() => image.Node.GetOrAdd<RawImageHelper>().SetTexture();

        /// <param name="picture">bundle and asset, as the icon columns have them; without them it shows nothing</param>
        public void SetTexture(IReadOnlyList<string>? picture)
        {
            if (picture is [var bundle, var asset, ..]) image.SetTexture(bundle, asset);
            else image.SetTexture();
        }
    }
}

/// <inheritdoc cref="ImageExtension"/>
public static class SpriteRendererExtension
{
    extension(SpriteRenderer renderer)
    {
        public void SetSprite(string b_name, string a_name, Action? callback = null, bool clear = false) =>
            SpriteRendererHelper.s_SetSprite(renderer, b_name, a_name, callback, clear);

        public void SetSprite() => SpriteRendererHelper.s_SetSprite(renderer);
    }
}

/// <summary>Looks that any widget can take on.</summary>
public static class MaskableGraphicExtension
{
    extension(Graphic graphic)
    {
        /// <summary>The words on it, or on the button whose face it is, lose their coloured outline with it.</summary>
        public void SetGreyColor(bool is_grey)
        {
            var material = is_grey ? MaterialManager.Instance.ui_grey : null;
            if (graphic.Material == material) return;
            graphic.Material = material;
            var words = new List<Label>();
            var whole = graphic.Node.InParents<PressFeel>() is { } button && button.face == graphic.Node ? button.Node : graphic.Node;
            whole.InChildren(words, inactive: true);
            foreach (var word in words) word.Material = material;
        }

        public Material? SetSliderGreyColor(bool is_grey) => graphic.Material = is_grey ? MaterialManager.Instance.ui_slider_grey : null;

        public void SetFlashEffect(bool flash_effect, bool loop, float delayTime, float width, float flashTime) =>
            UIFlashHelper.s_SetFlashEffect(graphic, flash_effect, loop, delayTime, width, flashTime);
    }
}
