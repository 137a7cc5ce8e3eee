namespace QuayMeadow.Game;

/// <summary>Shortcuts on nodes.</summary>
public static class GameObjectExtension
{
    private const float PulseSeconds = 1, PulseScale = 1.1f, PulseAlpha = 0.7f;

    extension(Node node)
    {
        /// <summary>For patches: the node and all below it.</summary>
        public void SetLayerRec(int layer) => node.SetLayer(layer);

        /// <summary>Puts a child below this node, in the middle and with its plain size.</summary>
        public void AddChild(Node child)
        {
            child.SetParent(node, false);
            child.Reset();
        }

        /// <summary>They disappear at the end of the frame.</summary>
        public void DestroyAllChild()
        {
            for (int i = 0; i < node.ChildCount; i++) node.Child(i).Destroy();
        }

        /// <summary>Lets a button pulse for ever. Switched off, it stays as it is at that moment.</summary>
        public void SetButtonEffect(bool is_play, bool is_fade)
        {
            var group = node.GetOrAdd<CanvasGroup>();
            Tween.Kill(group);
            Tween.Kill(node);
            if (!is_play) return;
            if (is_fade)
            {
                group.Alpha = PulseAlpha;
                Tween.Fade(group, 1, PulseSeconds).Ease(Ease.InOutSine).Loops(-1, true);
            }
            node.Scale = new(1);
            Tween.Scale(node, PulseScale, PulseSeconds).Ease(Ease.InQuad).Loops(-1, true);
        }
    }
}
