namespace QuayMeadow.Engine;

/// <summary>What a routine can wait for: it goes on in the first frame that finds this done.</summary>
public interface IWaitable
{
    bool Done { get; }
}
