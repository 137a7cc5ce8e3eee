using System.Collections;
using QuayMeadow.Game.AssetBundles;

namespace QuayMeadow.Game;

/// <summary>
/// Plays the game's own adverts over everything else. They are no recordings but layouts with clips, drawn live: the clip calls
/// <see cref="OnEnd"/> when its film is over.
/// </summary>
public sealed class VideoAdPlayer : Component
{
    public const string FILM_READY = nameof(FILM_READY);

    private const string bundle = "film";

    /// <summary>Seconds after which a film can be left.</summary>
    private const float Unskippable = 5;

    /// <summary>Still drawn, but nobody sees it.</summary>
    private const float Unseen = 0.002f;

    /// <summary>Everything that a film shows, and the button that leaves it.</summary>
    public Node screen, film_place, buttonClose;
    /// <summary>How much has been seen of the film that pays.</summary>
    public Image progress;
    public AudioSource sound;

    private string address = "";
    private Node? film;
    private Animator? play;
    private Action? _onPreloaded, _onRewarded, _onClose;
    private float seconds, music_volume;
    private Camera? hidden;

    /// <summary>The one in the canvas; null before there is any.</summary>
    public static VideoAdPlayer? instance { get => field.Alive() ? field : null; private set; }

    public static bool IsPlaying => instance is { screen.Active: true };

    /// <summary>Whether a film is ready.</summary>
    public bool preloaded => film != null;

    /// <summary>Whether the last film was seen to its end.</summary>
    public bool completed { get; private set; }

    // the button itself stays: else Esc would close the window below the film
    private bool CanLeave
    {
        get;
        set
        {
            field = value;
            buttonClose.Find("face")!.Active = buttonClose.Get<HitArea>()!.Enabled = value;
        }
    }

    /// <summary>Makes a film ready. The action runs once it is, unless another film is asked for before that.</summary>
    public void Preload(string address, Action? onPreloaded)
    {
        _onPreloaded = onPreloaded;
        if (this.address != address)
        {
            this.address = address;
            film?.Destroy();
            film = null;
            AssetBundleManager.instance!.LoadAsset<Template>(bundle, address, template => Take(address, template));
        }
        else if (film != null) TellPreloaded();
    }

    /// <summary>Plays the film that is ready.</summary>
    /// <param name="onRewarded">runs when it has been seen to its end</param>
    /// <param name="onClose">runs after that, or when the player has left before</param>
    public void Show(Action? onRewarded, Action? onClose)
    {
        if (film == null || IsPlaying)
        {
            onClose?.Invoke();
            return;
        }
        (_onRewarded, _onClose, completed, seconds) = (onRewarded, onClose, false, 0);
        CanLeave = false;
        progress.Amount = 0;
        film.Active = screen.Active = true;
        var sounds = SoundManager.Instance();
        music_volume = sounds.audio_bg_vol;
        sounds.SetBGMVolume(0);
        sound.Volume = Math.Max(music_volume, sounds.audio_effect_vol);
        StartRoutine(Begin());
    }

    public void Hide()
    {
        if (!IsPlaying) return;
        // who leaves before it has begun
        StopRoutines();
        screen.Active = film!.Active = false;
        LeaveScreen();
        Films.GoOn();
        var (rewarded, closed) = (_onRewarded, _onClose);
        (_onRewarded, _onClose) = (null, null);
        if (completed && rewarded != null) Guard.Run(rewarded, this);
        if (closed != null) Guard.Run(closed, this);
        // the next one is ready before it is wanted
        if (!IsPlaying) Preload(Films.Next, null);
    }

    /// <summary>The film's clip is over.</summary>
    public void OnEnd()
    {
        completed = true;
        Hide();
    }

    protected override void OnCreate()
    {
        instance = this;
        EventListener.Get(buttonClose).onClick = _ => Hide();
    }

    /// <summary>The game restarts, and nobody has won anything.</summary>
    protected override void OnDestroy()
    {
        if (screen.Active) LeaveScreen();
    }

    protected override void OnUpdate()
    {
        if (!IsPlaying) return;
        seconds += Time.Delta;
        progress.Amount = play!.State.Time;
        if (!CanLeave && seconds >= Unskippable) CanLeave = true;
    }

    /// <summary>Pictures that were not seen for a while come back only when they are drawn. The curtain waits for them.</summary>
    private IEnumerator Begin()
    {
        var group = screen.GetOrAdd<CanvasGroup>();
        (group.Alpha, play!.Speed) = (Unseen, 0);
        do yield return null;
        while (Texture.AnyOnTheWay);
        (group.Alpha, play.Speed) = (1, 1);
        sound.Play();
        // nobody sees the island meanwhile; at sea it is out of sight already, and stays so
        hidden = Camera.Main is { Enabled: true } island ? island : null;
        hidden?.Enabled = false;
    }

    private void LeaveScreen()
    {
        hidden?.Enabled = true;
        hidden = null;
        SoundManager.Instance().SetBGMVolume(music_volume);
    }

    private void Take(string address, Template? template)
    {
        if (this.address != address || !this.Alive()) return;
        if (template == null)
        {
            // the next wish tries again; who waits for this one hears that there is none
            this.address = "";
            TellPreloaded();
            return;
        }
        film = template.Build(film_place);
        film.Active = false;
        play = film.Get<Animator>();
        sound.Clip = AssetBundleManager.LoadAssetSync<AudioClip>("sound", address);
        // nothing is read while it plays
        List<AppearSound> noises = [];
        film.InChildren(noises, inactive: true);
        foreach (var noise in noises) AssetBundleManager.LoadAssetSync<AudioClip>("sound", noise.sound);
        EventManager.Instance.PostEvent(FILM_READY);
        TellPreloaded();
    }

    private void TellPreloaded()
    {
        var told = _onPreloaded;
        _onPreloaded = null;
        told?.Invoke();
    }
}
