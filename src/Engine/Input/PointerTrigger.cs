namespace QuayMeadow.Engine;

/// <summary>Has every pointer event as a method to override. What is not overridden goes on to the next handler above.</summary>
public class PointerTrigger : Component,
    IPointerEnter, IPointerExit, IPointerDown, IPointerUp, IPointerClick, IPotentialDrag, IBeginDrag, IDrag, IEndDrag, IDrop, IScroll
{
    public virtual void OnPointerEnter(PointerEvent e) { }
    public virtual void OnPointerExit(PointerEvent e) { }
    public virtual void OnPointerDown(PointerEvent e) => Input.PassUp(e);
    public virtual void OnPointerUp(PointerEvent e) => Input.PassUp(e);
    public virtual void OnPointerClick(PointerEvent e) => Input.PassUp(e);
    public virtual void OnPotentialDrag(PointerEvent e) => Input.PassUp(e);
    public virtual void OnBeginDrag(PointerEvent e) => Input.PassUp(e);
    public virtual void OnDrag(PointerEvent e) => Input.PassUp(e);
    public virtual void OnEndDrag(PointerEvent e) => Input.PassUp(e);
    public virtual void OnDrop(PointerEvent e) => Input.PassUp(e);
    public virtual void OnScroll(PointerEvent e) => Input.PassUp(e);
}
