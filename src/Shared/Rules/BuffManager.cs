namespace QuayMeadow.Shared;

/// <summary>What a percentage does to a time or a yield, as a factor. Nothing is clamped.</summary>
public static class BuffManager
{
    // for values that a booster has changed; {0} is the value
    public const string GreenFormat = "<color=#8AFF2B>{0}</color>";
    public const string RedFormat = "<color=#C9022D>{0}</color>";
    public const string DeepGreenFormat = "<color=#1BA300>{0}</color>";
    public const string CoopActivityBuffFormat = "<color=#3BBC08>{0}</color>";
    public const string AcademyAddColorFormat = "<color=#11E900>{0}</color>";
    public const string LabAddColorFormat = "<color=#6E7DEE>{0}</color>";
    public const string VipAddColorFormat = "<color=#C9022D>{0}</color>";
    public const string DarkFormat = "<color=#559401>{0}</color>";

    /// <summary>For a time in which so much more is done.</summary>
    public static float GetSpeedUpRate(int param) => 100 / (param + 100f);

    public static float GetTimeReduceRate(int param) => (100 - param) / 100f;

    public static float GetOutputBonusRate(int param) => (param + 100) / 100f;
}
