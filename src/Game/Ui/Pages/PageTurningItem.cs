using System.Numerics;

namespace QuayMeadow.Game;

/// <summary>Pages in a ring, turned by two buttons or by dragging. A turn ends before the next one begins.</summary>
public class PageTurningItem : Component
{
    /// <summary>A mark for each page.</summary>
    public ToggleTag[] points;
    public PageSwicthEffect[] go_pages;
    public Node btn_left, btn_right;

    private double free_at;

    public int page_index { get; protected set; }

    /// <summary>Pages that are turned through: a page item may have more than it needs today.</summary>
    public int len { get; protected set; }

    /// <summary>Begins at the first page.</summary>
    public virtual void SetData()
    {
        free_at = 0;
        EventListener.Get(btn_left).onClick = _ => LeftPageTurning();
        EventListener.Get(btn_right).onClick = _ => RightPageTurning();
        page_index = 0;
        len = go_pages.Length;
        InitView();
    }

    /// <summary>Shows the page as it is, without turning.</summary>
    public virtual void InitView()
    {
        for (int i = 0; i < go_pages.Length; i++) go_pages[i].Node.Active = i == page_index;
        ToggleTag.Select(points, page_index);
    }

    public void LeftPageTurning() => Turn(-1);
    public void RightPageTurning() => Turn(1);

    /// <summary>A page that is pulled to the left makes room for the next.</summary>
    public void OnDrag(Vector2 delta) => OnEndDrag(delta.X);

    public void OnEndDrag(float delta_x) => Turn(delta_x < 0 ? 1 : -1);

    private void Turn(int step)
    {
        if (len <= 1 || Time.Now < free_at) return;
        free_at = Time.Now + go_pages[0].duration;
        int before = page_index;
        page_index = (page_index + step + len) % len;
        go_pages[before].OnHide();
        go_pages[page_index].OnShow();
        ToggleTag.Select(points, page_index);
    }
}
