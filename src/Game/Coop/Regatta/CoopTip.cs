namespace QuayMeadow.Game;

/// <summary>Tells who a badge belongs to, and leads to them.</summary>
public sealed class CoopTip : Component
{
    public Label coop_name;
    public Node btn_visit;

    public void Show(int id, string name, Node over)
    {
        // the touch that led here may have begun to close it
        Node.Active = false;
        coop_name.Text = name;
        Node.Position = over.Position;
        EventListener.Get(btn_visit).onClick = _ =>
        {
            Node.Active = false;
            GUIManager.Instance.ShowLayout<CooperativeView>(view => view.LookAt(id));
        };
        Node.Active = true;
    }
}
