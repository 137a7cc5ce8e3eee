namespace QuayMeadow.Game;

/// <summary>Chooses the lowest post that may put tasks of the cooperative aside.</summary>
public sealed class CoopReserveSetView : LayoutBase
{
    /// <summary>From the post below the founder's on.</summary>
    public Toggle[] purview_item;
    public PressFeel btn_save;

    /// <param name="post">the present one</param>
    /// <param name="chosen">gets the new one</param>
    public static void Show(int post, Action<int> chosen) => GUIManager.Instance.ShowLayout<CoopReserveSetView>(view => view.SetData(post, chosen));

    private void SetData(int post, Action<int> chosen)
    {
        for (int i = 0; i < purview_item.Length; i++)
        {
            int its_post = Cooperatives.Founder + 1 + i;
            EventListener.Get(purview_item[i].Node).onClick = _ => Choose(its_post, chosen);
        }
        Choose(post, chosen);
    }

    private void Choose(int post, Action<int> chosen)
    {
        for (int i = 0; i < purview_item.Length; i++) purview_item[i].SetQuietly(Cooperatives.Founder + 1 + i == post);
        btn_save.Usable = post > Cooperatives.Founder;
        EventListener.Get(btn_save.Node).onClick = _ =>
        {
            chosen(post);
            Hide();
        };
    }
}
