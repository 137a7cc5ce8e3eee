using System.Diagnostics.CodeAnalysis;
using System.Globalization;
using Player;

namespace QuayMeadow.Game;

/// <summary>The client's only road to the game server.</summary>
public sealed class NetworkManager : SessionSingleton<NetworkManager>
{
    private const string LastUser = "LOGIN_USER_ID";

    private readonly ServerMessages messages = new();
    private readonly ActionQueue requests;
    private readonly LoginSequence login;
    private readonly ServerSocket game, chat;
    private readonly ServerWatch watch;
    private readonly ClockWatch clockWatch;
    private string client_ip = "", server_url = "";

    public NetworkManager()
    {
        requests = new(this, messages);
        login = new(this);
        game = new(messages, WhoIsThere, heartbeat: 30);
        chat = new(messages, WhoIsThere, heartbeat: 10);
        watch = new(this, game);
        clockWatch = new(this);
    }

    /// <summary>Of the program, not of its resource files.</summary>
    public static string AppVersion { get; } = typeof(NetworkManager).Assembly.GetName().Version!.ToString(3);

    public override int TearDownPlace => Session.Connection;

    public ServerConfig server_config { get; private set; } = new();
    /// <summary>Proves on every action who is asking. It is kept in memory alone.</summary>
    public string token { get; private set; } = "";

    /// <summary>0 on a device where nobody has logged in yet.</summary>
    public int UserID { get; private set; }

    /// <summary>The servers that a developer may choose from.</summary>
    public static IReadOnlyList<ServerConfig> debug_server_configs
    {
        get
        {
            var known = FileUpdateManager.source_url_config;
            return [.. known.debug_servers, known.test_server, known.google_play_server, known.android_cn_server, known.appstore_server, known.appstore_server_cn];
        }
    }

    public void InitServerConfig()
    {
        var known = FileUpdateManager.source_url_config;
        Use(FileUpdateManager.is_test_server ? known.test_server : known.google_play_server);
        UserID = int.TryParse(Prefs.GetString(LastUser, ""), CultureInfo.InvariantCulture, out int user) ? user : 0;
    }

    /// <summary>A developer's choice among <see cref="debug_server_configs"/>.</summary>
    public void SetServerConfig(int index)
    {
        Prefs.SetInt("DEBUG_SERVER_CONFIG_INDEX", index);
        Use(debug_server_configs[index]);
    }

    /// <summary>Adds a handler that no method carries as <see cref="ReplyAttribute"/>: patches do.</summary>
    public void RegisterProto(string key, Type type, Action<object>? handler, int order) => messages.AddReply(key, new(type, handler, order));

    public void RegisterSocketProto(SOCKET_REQUEST_ID id, Type type, Action<object>? handler, int order) => messages.AddPush(id, new(type, handler, order));

    /// <summary>
    /// Asks the server for an action. The answer's messages go to their handlers, then the callback runs. Actions are posted one
    /// after the other, and each is done once however often it has to be sent.
    /// </summary>
    /// <param name="pending">what the player sees already, before the answer is there</param>
    public void Request(string action, Form? form = null, Action? onSuccess = null, Action? onFailed = null,
        Dictionary<string, SimulateData>? localSimulateData = null, params PendingChange[] pending)
    {
        Form fields = [];
        if (form != null)
        {
            fields.AddRange(form);
            fields.Add("cur_energy", PlayerDataManager.Instance.GetCurPower());
            fields.Add("cur_cache_power", PlayerDataManager.Instance.GetPowerCache());
        }
        requests.Add(new Request_info
        {
            action = action, form = fields, sc = onSuccess, fc = onFailed, localSimulateData = localSimulateData ?? [], Pending = pending,
        });
    }

    /// <summary>From the login on, the share of what has to be asked before the player is in.</summary>
    public float LoginProgress => login.Progress;

    /// <summary>Logs in and reads what the server keeps of the player.</summary>
    public void Login(string channel, string ticket, string fbToken, string fbName) => login.Login(channel, ticket, fbToken, fbName);

    /// <summary>Where actions are posted to.</summary>
    public string GetCurGameSeverUrl() => server_url;

    public bool IsPosting() => requests.IsPosting;

    /// <summary>Tells the feature that knows the code of a refusal; many codes are nobody's.</summary>
    /// <param name="tips">the server's reason</param>
    public void HandleErrorCode(int code, string? tips) => messages.TellError(code, tips ?? "");

    /// <inheritdoc cref="TokenSeal"/>
    public string Seal(params int[] numbers) => TokenSeal.Of(TokenSeal.KeyOf(token), numbers);

    /// <summary>Which action the messages that are being handled answer.</summary>
    public bool GetCurRequestAction([NotNullWhen(true)] out string? action) => (action = requests.First?.action) != null;

    /// <summary>What that action was asked about; null when it does not have such a field.</summary>
    public string? GetCurRequestField(string name) => requests.First?.form.Find(it => it.Key == name).Value;

    /// <summary>Fetches the notice before the login. Nobody is kept waiting long for news.</summary>
    public void RequestNotice(Action? onSuccess, Action? onFailed) =>
        Get(string.Format(CultureInfo.InvariantCulture, server_config.notice, SettingManager.Instance.CurLanguage), onSuccess, onFailed, patience: 8);

    /// <summary>Reads an address that answers like the game server.</summary>
    /// <param name="url">the address</param>
    /// <param name="onSuccess">runs after the answer's messages are handled</param>
    /// <param name="onFailed">runs when no good answer has come</param>
    /// <param name="patience">seconds until then</param>
    public void Get(string url, Action? onSuccess, Action? onFailed, float patience = Exchange.Patience) =>
        requests.Get(url, new Request_info { action = url, sc = onSuccess, fc = onFailed }, patience);

    /// <summary>Opens the game socket to the host of an address.</summary>
    public void Connect(string ip, int port) => game.Open(ip, port);
    public void ConnectChat() => chat.Open(server_config.chat_socket_url, server_config.chat_socket_port);
    public void DisConnectChat() => chat.Close();

    /// <summary>Once a frame: hands on one message at most.</summary>
    public void UpdateSocket()
    {
        game.Update();
        watch.Update();
        clockWatch.Update();
    }

    public void UpdateChatSocket() => chat.Update();

    /// <summary>What is sent while the socket is not connected is lost.</summary>
    /// <returns>Whether it was sent.</returns>
    public bool SendProto(SOCKET_REQUEST_ID request_id, object proto_obj) => game.Send(request_id, proto_obj);

    /// <inheritdoc cref="SendProto"/>
    public bool SendChatProto(SOCKET_REQUEST_ID request_id, object proto_obj) => chat.Send(request_id, proto_obj);

    public override void Destroy()
    {
        requests.Stop();
        game.Close();
        chat.Close();
    }

    /// <param name="request">goes out with the fields that every action has</param>
    /// <param name="read">reads the answer</param>
    internal WebRequest Post(Request_info request, Func<byte[], object?> read)
    {
        Form form = [.. request.form];
        form.Add("action", request.action);
        if (request.action != "login") form.Add("user_id", UserID);
        form.Add("token", token);
        form.Add("version", FileUpdateManager.version_string);
        form.Add("app_version", AppVersion);
        form.Add("language", SettingManager.Instance.CurLanguage.ToString());
        form.Add("request_id", request.Id);
        // however long the server works on it: posted again, other servers would do it twice
        var post = new WebRequest(server_url) { Form = form, Read = read, TimeLimit = float.PositiveInfinity };
        if (client_ip == "") return post;
        form.Add("Client-Ip", client_ip);
        post.Headers.Add("Client-Ip", client_ip);
        return post;
    }

    /// <summary>Takes from an answer what the server says about this client: after a login who it is, and always what time it is.</summary>
    internal void Recognise(Response_info envelope, Exchange exchange)
    {
        var data = envelope.data;
        var clock = TimeManager.Instance;
        if (data.user_id != 0)
        {
            UserID = data.user_id;
            CrashReportStart.UserId = data.user_id.ToString(CultureInfo.InvariantCulture);
            Prefs.SetString(LastUser, CrashReportStart.UserId);
            Prefs.SetInt("qm_last_login_id", data.user_id);
            if (data.is_register) AnalyticsInit.LogEvent("sign_up");
            AnalyticsInit.LogEvent("login");
        }
        token = data.token ?? token;

        if (data.server_timestamp != 0)
        {
            clock.SetServerTime(data.server_timestamp);
            if (HotfixSetting.UseTimeDelay) clock.time_delay = (exchange.Delay - (int)(envelope.time_cost * 1000)) / 2;
        }
        if (data.server_timezone != 0) clock.time_zone = data.server_timezone;
        if (!string.IsNullOrEmpty(data.notice.content))
        {
            client_ip = exchange.ClientIp ?? "";
            NoticeDataManager.Instance.OnRpNotice(data.notice);
        }
        if (envelope.url is { Length: > 0 } servers) server_url = servers[(UserID + (long)clock.GetServerTime()) % servers.Length];
    }

    private void Use(ServerConfig server)
    {
        server_config = server;
        server_url = server.url;
    }

    private LoginProToBuf WhoIsThere() => new() { UserId = UserID, Token = token };
}
