namespace QuayMeadow.Game;

/// <summary>A bar in a window that follows the player's energy.</summary>
internal sealed class EnergyBar(Slider slider, Label label)
{
    private const int Low = 5;
    private const float Seconds = 0.15f;

    private (int, int) shown = (-1, -1);

    public void Refresh()
    {
        int power = PlayerDataManager.Instance.GetCurPower(), most = PlayerDataManager.Instance.GetCurPowerMax();
        if ((power, most) == shown) return;
        shown = (power, most);
        Tween.Kill(slider);
        Tween.Slide(slider, (float)power / most, Seconds);
        label.Text = power < most ? $"{power}/{most}" : $"{power}";
        label.Colour = ColourOf(power, most);
    }

    /// <summary>The same wherever energy is told: it is full, or there is next to none.</summary>
    public static Colour ColourOf(int power, int most) =>
        power >= most ? SettingConfig.Instance.PowerFullColor : power < Low ? SettingConfig.Instance.PowerLackColor : Colour.White;
}
