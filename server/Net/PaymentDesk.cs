using System.Net;
using Microsoft.AspNetCore.Http;

namespace Kestrune.Server;

/// <summary>
/// Takes the payment service's report that an order was paid: its number and the secret that came with it. The desktop's own
/// stand-in for that service runs on this machine, so nobody else is believed.
/// </summary>
internal sealed class PaymentDesk(Gate gate)
{
    /// <summary>Answers with the HTTP status.</summary>
    public async Task<int> Answer(HttpRequest request)
    {
        if (await ReadForm(request) is not { } form) return StatusCodes.Status400BadRequest;

        string order = form["order"].ToString(), secret = form["prepare"].ToString();
        bool delivered = IPAddress.IsLoopback(request.HttpContext.Connection.RemoteIpAddress!) &&
            long.TryParse(order.Split('-')[0], out long buyer) &&
            gate.Deliver(buyer, order, secret);
        return delivered ? StatusCodes.Status200OK : StatusCodes.Status409Conflict;
    }

    /// <summary>None for a body that is no form.</summary>
    private static async Task<IFormCollection?> ReadForm(HttpRequest request)
    {
        try
        {
            return request.HasFormContentType ? await request.ReadFormAsync() : null;
        }
        catch (Exception e) when (e is InvalidDataException or IOException or NotSupportedException)
        {
            return null;
        }
    }
}
