namespace QuayMeadow.Game;

/// <summary>Shortcuts on the place of a node.</summary>
public static class TransformExtension
{
    extension(Node node)
    {
        public void SetLocalX(float x) => node.LocalPosition = node.LocalPosition with { X = x };
        public void SetLocalY(float y) => node.LocalPosition = node.LocalPosition with { Y = y };
        public void SetLocalZ(float z) => node.LocalPosition = node.LocalPosition with { Z = z };

        /// <summary>In the middle of its parent, neither turned nor scaled.</summary>
        public void Reset() => (node.LocalPosition, node.Angle, node.Scale) = (default, 0, new(1));

        /// <summary>For patches: the names from the root down.</summary>
        public string GetPath() => node.Path();

        /// <summary>Unlike <see cref="GameObjectExtension"/>'s way they are gone at once: new ones can be counted.</summary>
        public void ClearChildren()
        {
            while (node.ChildCount > 0) node.Child(0).DestroyNow();
        }
    }
}
