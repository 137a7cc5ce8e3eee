using QuayMeadow.Engine;

namespace QuayMeadow.Gallery.Test;

/// <summary>Nothing to wait for: a routine goes on at once.</summary>
public sealed class TestIEnumerator : IWaitable
{
    public bool Done => true;
}
