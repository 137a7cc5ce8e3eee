using System.Collections;
using System.Globalization;
using System.Text;
using System.Text.RegularExpressions;

namespace QuayMeadow.Game;

/// <summary>
/// Types a text letter by letter. Tags are never seen half typed, and [speed=0.2] in the middle of a text changes the seconds that
/// each letter takes from there on.
/// </summary>
public sealed partial class TypewriterEffectEx : Component
{
    private const float UsualSpeed = 0.05f;

    public delegate void OnComplete();

    /// <summary>The label of this node when there is no other.</summary>
    public Label? label;

    private float _defaultSpeed = UsualSpeed;
    private string _finalText = "";
    private Routine? _typeTextRoutine;
    private OnComplete? _onCompleteCallback;

    public void Init() => label ??= Node.Get<Label>();

    /// <param name="text">with its tags and marks</param>
    /// <param name="speed">seconds for a letter, from now on; 0 for as before</param>
    public void SetText(string text, float speed)
    {
        Init();
        if (speed > 0) _defaultSpeed = speed;
        _finalText = ReplaceSpeed(text);
        label!.Text = "";
        _typeTextRoutine?.Stop();
        _typeTextRoutine = StartRoutine(TypeText(text));
    }

    /// <summary>Called whenever a text is complete, typed or skipped.</summary>
    public void SetOnComplete(OnComplete onComplete) => _onCompleteCallback = onComplete;

    public bool IsSkippable() => _typeTextRoutine is { Running: true };

    /// <summary>Shows the whole text at once.</summary>
    public void SkipTypeText()
    {
        _typeTextRoutine?.Stop();
        Complete();
    }

    /// <summary>The text without the marks that change the speed.</summary>
    public static string ReplaceSpeed(string text) => SpeedMark().Replace(text, "");

    public IEnumerator TypeText(string text)
    {
        var _currentText = new StringBuilder();
        var open = new Stack<string>();
        float speed = _defaultSpeed;
        for (int i = 0; i < text.Length;)
        {
            var mark = Untyped().Match(text, i);
            i += mark.Length;
            if (mark.Groups["speed"] is { Success: true } changed)
                speed = float.TryParse(changed.ValueSpan, CultureInfo.InvariantCulture, out float read) ? read : UsualSpeed;
            else if (mark.Success)
            {
                _currentText.Append(mark.ValueSpan);
                if (mark.Groups["open"] is { Success: true } tag) open.Push($"</{tag.Value}>");
                else if (mark.Groups["close"].Success) open.TryPop(out string? _);
            }
            else
            {
                int length = char.IsSurrogatePair(text, i) ? 2 : 1;
                _currentText.Append(text, i, length);
                i += length;
                label!.Text = _currentText + string.Concat(open);
                yield return Wait.Seconds(speed);
            }
        }
        Complete();
    }

    [GeneratedRegex(@"\[speed=[^\]]*\]?")]
    private static partial Regex SpeedMark();

    // a word of six letters in brackets stands for a picture, and comes as a whole
    [GeneratedRegex(@"\G(?:\[speed=(?<speed>[^\]]*)\]?|\[.{6}\]|<(?<open>b|i)>|<(?<open>size)=[\d.]+>|<(?<open>color)=#?\w+>|</(?<close>b|i|size|color)>)", RegexOptions.IgnoreCase)]
    private static partial Regex Untyped();

    private void Complete()
    {
        label?.Text = _finalText;
        _onCompleteCallback?.Invoke();
    }
}
