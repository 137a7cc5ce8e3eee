namespace QuayMeadow.Engine;

// A component that has one of these gets the event for its node and everything below it that does not take it first.

public interface IPointerEnter { void OnPointerEnter(PointerEvent e); }

public interface IPointerExit { void OnPointerExit(PointerEvent e); }

public interface IPointerDown { void OnPointerDown(PointerEvent e); }

/// <summary>The end of a press that this node took, wherever the finger is by then.</summary>
public interface IPointerUp { void OnPointerUp(PointerEvent e); }

/// <summary>Pressed and released on the same node without a drag.</summary>
public interface IPointerClick { void OnPointerClick(PointerEvent e); }

/// <summary>A press that may become a drag.</summary>
public interface IPotentialDrag { void OnPotentialDrag(PointerEvent e); }

public interface IBeginDrag { void OnBeginDrag(PointerEvent e); }

/// <summary>Each movement of a drag. Only nodes with this one can be dragged at all.</summary>
public interface IDrag { void OnDrag(PointerEvent e); }

public interface IEndDrag { void OnEndDrag(PointerEvent e); }

/// <summary>Something was dragged here and let go.</summary>
public interface IDrop { void OnDrop(PointerEvent e); }

/// <summary>The wheel turned over this node.</summary>
public interface IScroll { void OnScroll(PointerEvent e); }

/// <summary>A sign that belongs to the thing in the world below it: who taps one and then the other has tapped the same thing twice.</summary>
public interface ISignOfWorld;
