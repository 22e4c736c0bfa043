using System.Globalization;
using System.Text;

namespace Velquor.Core;

/// <summary>Texts and requests of the run-time windows.</summary>
public static class COffline2622Merchant
{
    /// <summary>The text that the low 16 bits number; "" when it is missing.</summary>
    public static string Txt(uint id) => OfflineUI.Text(id & 0xFFFF);

    /// <summary>A numbered text with "%d" and "%s" replaced by the arguments in their order, and "\n" by a line break.</summary>
    public static string Printf(uint id, params ReadOnlySpan<object?> args)
    {
        var text = Txt(id);
        var filled = new StringBuilder(text.Length);
        var next = 0;
        for (var i = 0; i < text.Length; i++)
        {
            switch (text.AsSpan(i))
            {
                case ['%', 'd' or 's', ..]:
                    if (next < args.Length)
                        filled.Append(CultureInfo.InvariantCulture, $"{args[next]}");
                    next++;
                    i++;
                    break;
                case ['\\', 'n', ..]:
                    filled.Append('\n');
                    i++;
                    break;
                default:
                    filled.Append(text[i]);
                    break;
            }
        }
        return filled.ToString();
    }

    /// <summary>Sends a whole packet to the game server.</summary>
    public static void Send(byte[] packet) => CGameProcedure.s_pSocket?.Send(packet, packet.Length);
}
