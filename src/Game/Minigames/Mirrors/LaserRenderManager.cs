namespace QuayMeadow.Game;

/// <summary>All that is seen of the light: beams from piece to piece, sparks where they end, and a ray that gets lost.</summary>
public static class LaserRenderManager
{
    public const string BUNDLE_NAME = "laser_effect";

    private static readonly List<LaserEffect> effects = [];

    public static IEnumerable<LaserLine> LineEffects => effects.OfType<LaserLine>();

    public static void CreateLaserLine(LaserGameObject pre_node, LaserGameObject next_node, LaserDirect travel) =>
        Create<LaserLine>("laser")?.SetData(pre_node, next_node, travel);

    /// <summary>Light ends at a piece.</summary>
    /// <param name="node">the piece</param>
    /// <param name="direct">where the light was going</param>
    public static void CreateSpark(LaserGameObject node, LaserDirect direct) => Create<LaserParticle>(direct switch
    {
        LaserDirect.Forward => "spark_f",
        LaserDirect.Right => "spark_r",
        _ => "spark_bl",
    })?.SetData(node, direct);

    /// <summary>Light leaves a piece and meets nothing that takes it.</summary>
    /// <inheritdoc cref="LaserRay.SetData"/>
    public static void CreateEmmiterContinuously(LaserGameObject piece, LaserDirect direct, Cell end) => Create<LaserRay>("emmit_continuously")?.SetData(piece, direct, end);

    public static void Clear()
    {
        foreach (var effect in effects) effect.ReturnToPool();
        effects.Clear();
    }

    [Hears(EventConfig.EVENT_UPDATE_ALL_UNIT_SORTING_ORDER)]
    public static void SetRenderOrder()
    {
        foreach (var effect in effects) effect.SetRenderOrder();
    }

    private static T? Create<T>(string asset) where T : LaserEffect
    {
        if (ObjectPoolManager.Instance().GetObjectSync(BUNDLE_NAME, asset, false)?.Get<T>() is not { } effect) return null;
        effect.asset_name = asset;
        effects.Add(effect);
        return effect;
    }
}

/// <summary>Something that is seen of the light until it goes another way.</summary>
public abstract class LaserEffect : Component
{
    private const int PARTICLE_SORTING_ORDER_OFFSET = 3;

    /// <summary>Where it goes back to.</summary>
    [Unbound] public string asset_name = "";

    /// <summary>The map's things have been put in order anew.</summary>
    public abstract void SetRenderOrder();

    /// <summary>In front of a piece or behind it, as the side lies that it touches.</summary>
    protected static int OrderAt(BaseGameObjectData piece, LaserDirect side) =>
        piece.GetSortingOrder() + (side is LaserDirect.Forward or LaserDirect.Right ? PARTICLE_SORTING_ORDER_OFFSET : -PARTICLE_SORTING_ORDER_OFFSET);

    public void ReturnToPool()
    {
        if (!Destroyed) ObjectPoolManager.Instance().ReturnObject(LaserRenderManager.BUNDLE_NAME, asset_name, Node, false);
    }
}
