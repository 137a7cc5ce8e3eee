using System.Diagnostics;
using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using Microsoft.AspNetCore.Hosting.Server;
using Microsoft.AspNetCore.Http;
using Microsoft.AspNetCore.Http.Features;
using QuayMeadow.Shared;

namespace QuayMeadow.Server;

/// <summary>What the server answers over HTTP: actions, the notice and resource files.</summary>
internal sealed class HttpFront(ActionRunner actions, Notices notices, ResourceFiles resources) : IHttpApplication<HttpContext>
{
    /// <summary>Base64 stays as it is: these texts never become part of a page.</summary>
    private static readonly JsonWriterOptions plain = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    public HttpContext CreateContext(IFeatureCollection contextFeatures) => new DefaultHttpContext(contextFeatures);

    public void DisposeContext(HttpContext context, Exception? exception)
    {
    }

    public async Task ProcessRequestAsync(HttpContext context)
    {
        var response = context.Response;
        switch (context.Request.Method, context.Request.Path.Value!.Split('/', 3))
        {
            case ("POST", [_, "api"]):
                var form = await context.Request.ReadFormAsync();
                var started = Stopwatch.GetTimestamp();
                var reply = actions.Answer(form);
                reply["time_cost"] = Stopwatch.GetElapsedTime(started).TotalSeconds;
                await Send(response, reply);
                break;
            case ("GET", [_, "notice", var language]):
                // the client names this address in its later requests
                response.Headers["Client-Ip"] = context.Connection.RemoteIpAddress?.ToString();
                await Send(response, new JsonObject { ["code"] = AnswerCode.Good, ["data"] = notices.Read(language) });
                break;
            case ("GET", [_, "res", var address]) when resources.Open(address) is { } file:
                // piece by piece: however many read however slowly, the file is never held in memory
                await using (file)
                {
                    response.ContentLength = file.Length;
                    await file.CopyToAsync(response.Body);
                }
                break;
            default:
                response.StatusCode = StatusCodes.Status404NotFound;
                break;
        }
    }

    private static async Task Send(HttpResponse response, JsonObject reply)
    {
        response.ContentType = "application/json";
        using (var json = new Utf8JsonWriter(response.BodyWriter, plain))
            reply.WriteTo(json);
        await response.BodyWriter.FlushAsync();
    }
}
