using System.Text;

namespace QuayMeadow.Engine;

/// <summary>A text that the player types.</summary>
public sealed class InputField : Component, IPointerClick, IKeyTarget, ISubtreeState
{
    [InLayout("label")] public Label? Label;
    /// <summary>Seen while there is no text.</summary>
    [InLayout("hint")] public Node? Hint;
    /// <summary>The most characters that it takes; 0 for any number.</summary>
    public int Limit;
    public bool DigitsOnly;
    public bool MultiLine;
    public bool Interactable = true;

    private TextCursor? cursor;
    private string found = "";
    private string text = "";

    public string Text
    {
        get => text;
        set
        {
            value = Fitting(value ?? "", 0);
            if (text == value) return;
            text = value;
            Show();
            if (HasFocus) cursor!.MoveTo(text.Length);
            Changed?.Invoke(text);
        }
    }

    /// <summary>Whenever the text has changed, by the player or by code.</summary>
    public Action<string>? Changed { get; set; }

    /// <summary>The player is done: by the enter or back key, or by touching something else.</summary>
    public Action<string>? EndEdit { get; set; }

    public bool HasFocus => Input.KeyTarget == this;

    /// <summary>What the player types from now on comes here.</summary>
    public void Focus()
    {
        if (!Interactable || !Running || HasFocus || Label == null) return;
        (Input.KeyTarget as InputField)?.Leave();
        Input.KeyTarget = this;
        found = text;
        cursor ??= new TextCursor(Label);
        cursor.MoveTo(text.Length);
    }

    /// <summary>The next letters replace the whole text.</summary>
    public void SelectAll()
    {
        if (HasFocus) cursor!.Press(Key.SelectAll);
    }

    public void Leave()
    {
        if (!HasFocus) return;
        OnDisable();
        EndEdit?.Invoke(text);
    }

    public void OnPointerClick(PointerEvent e)
    {
        Focus();
        if (HasFocus) cursor!.MoveTo(TextStops.Nearest(e.In(Label!.Node), Label));
    }

    void ISubtreeState.Apply(ref DrawState state, DrawList list) => state.Clip = list.AddClip(state.Clip, Node.Rect!.AreaNow.Around(Node.World));

    void IKeyTarget.Type(string letters) => Replace(cursor!.Selection, letters);

    bool IKeyTarget.Press(Key key)
    {
        if (key == Key.Back || key == Key.Enter && !MultiLine)
        {
            Leave();
            // what was not touched is not to be left first: the key closes its window, as Enter confirms it
            return key == Key.Back && text != found;
        }
        Edit(key);
        return true;
    }

    private void Edit(Key key)
    {
        var selected = cursor!.Selection;
        bool none = selected.From == selected.To;
        switch (key)
        {
            case Key.Enter: Replace(selected, "\n"); break;
            case Key.Paste: Replace(selected, Host.Clipboard); break;
            case Key.Copy: Host.Clipboard = text; break;
            case Key.Cut:
                Host.Clipboard = text;
                Replace((0, text.Length), "");
                break;
            case Key.Backspace: Replace(none ? (cursor.Before, selected.To) : selected, ""); break;
            case Key.Delete: Replace(none ? (selected.From, cursor.After) : selected, ""); break;
            default: cursor.Press(key); break;
        }
    }

    protected override void OnCreate() => Show();

    protected override void OnUpdate()
    {
        if (!HasFocus) return;
        var hits = Input.UiHits(Input.Position);
        if (Input.Phase == TouchPhase.Began && (hits.Count == 0 || hits[0].InParents<InputField>() != this)) Leave();
        else cursor!.Blink();
    }

    // the view is gone: what was half typed is not meant
    protected override void OnDisable()
    {
        if (!HasFocus) return;
        Input.KeyTarget = null;
        cursor!.Hide();
    }

    private void Replace((int From, int To) part, string by)
    {
        by = Fitting(by, text.Length - (part.To - part.From));
        Text = text[..part.From] + by + text[part.To..];
        // a handler may have taken the focus or changed the text
        if (HasFocus) cursor!.MoveTo(part.From + by.Length);
    }

    /// <summary>As much of some letters as may stand beside so many others.</summary>
    private string Fitting(string letters, int others)
    {
        var fitting = new StringBuilder(letters.Length);
        foreach (var letter in letters.EnumerateRunes())
        {
            if (Limit > 0 && others + fitting.Length + letter.Utf16SequenceLength > Limit) break;
            bool fits = DigitsOnly ? letter.Value is >= '0' and <= '9' : !Rune.IsControl(letter) || MultiLine && letter.Value == '\n';
            if (fits) fitting.Append(letter.ToString());
        }
        return fitting.ToString();
    }

    private void Show()
    {
        if (Label != null) (Label.Rich, Label.Wrap, Label.Shrinks, Label.Text) = (false, MultiLine, false, text);
        Hint?.Active = text.Length == 0;
    }

    private protected override void CopyState(Component source) => text = ((InputField)source).text;
}
