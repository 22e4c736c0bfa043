using System.Net;
using System.Security.Cryptography;
using System.Text;

namespace Velquor.Practice.Server;

/// <summary>Lets accounts be entered from devices that their players trust alone. Clients name their device when they log in, not in the game.</summary>
/// <remarks>Who knows a device's name could pass for it, so only hashes are kept, and neither those nor the players' names for devices are logged.</remarks>
internal sealed class TrustedDevices
{
    private const byte Feature = 6, List = 1, TurnOn = 2, Add = 3;
    private const int MaskBit = 6, Most = 5, LongestName = 40;

    private readonly GameWorld _world;

    // Where each account was last logged in from, until it is again.
    private readonly Dictionary<Account, (IPAddress From, string Device)> _arrivals = [];

    public TrustedDevices(GameWorld world)
    {
        _world = world;
        world.Mobile.Announce(MaskBit);
        world.Mobile.Add(Feature, List, (visitor, _) => TellOfDevices(visitor));
        world.Mobile.Add(Feature, TurnOn, (visitor, packet) => TakeDevice(visitor, packet, TurnOn));
        world.Mobile.Add(Feature, Add, (visitor, packet) => TakeDevice(visitor, packet, Add));
    }

    /// <summary>What a player is told whose device is not among the trusted ones.</summary>
    public static string Refusal =>
        "This device is not trusted. The realm's keeper takes the lock off in the account's file (onlyTrustedDevices), while the server is closed."
        + "\nBu cihaz güvenilir değil. Kilidi diyarın sahibi, sunucu kapalıyken hesap dosyasında kaldırır (onlyTrustedDevices).";

    /// <summary>A client names its device, before it logs in.</summary>
    public static void Note(Visitor visitor, Packet packet)
    {
        var device = packet.ReadText();
        if (!packet.IsCut() && device.Length > 0)
            visitor.Device = Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(device)));
    }

    /// <summary>Whether the device of a log-in connection may enter an account; if so, the game server will know it.</summary>
    public bool Admits(Visitor visitor, Account account)
    {
        if (account.OnlyTrustedDevices && Trusted(account, visitor.Device) == null)
            return false;
        _arrivals[account] = (visitor.Peer!.Address, visitor.Device);
        return true;
    }

    /// <summary>Whether a game connection comes from the device that has logged in, where that matters.</summary>
    public bool Follows(Visitor visitor, Account account)
    {
        if (_arrivals.TryGetValue(account, out var arrival) && arrival.From.Equals(visitor.Peer!.Address))
            visitor.Device = arrival.Device;
        if (Trusted(account, visitor.Device) is not { } device)
            return !account.OnlyTrustedDevices;
        device.LastUsed = _world.Date;
        return true;
    }

    /// <summary>Forgets a device by its place in the player's list; 0 ends the protection, as the last device does.</summary>
    public bool Forget(Visitor visitor, int place)
    {
        var account = visitor.Account;
        if (place > account.Devices.Count)
            return false;
        if (place > 0)
            account.Devices.RemoveAt(place - 1);
        account.OnlyTrustedDevices &= place > 0 && account.Devices.Count > 0;
        _world.Players.Save(visitor);
        SendList(visitor);
        return true;
    }

    private static TrustedDevice? Trusted(Account account, string device) => device.Length == 0 ? null : account.Devices.Find(known => known.Key == device);

    // Clients send their players to a web site for the rest. This realm has none for it.
    private void TellOfDevices(Visitor visitor)
    {
        SendList(visitor);
        if (visitor.Account.Devices.Count > 0)
            Chat.Tell(visitor, _world.Chat.Words != null
                ? "Here you need no website: say +forget 1 to remove the first device of the list, or +forget 0 to turn protection off."
                    + " / Burada siteye gerek yok: listedeki ilk cihazı kaldırmak için +forget 1, korumayı kapatmak için +forget 0 yaz."
                : "This realm has no website for devices: its keeper removes them. / Bu diyarın cihazlar için sitesi yok: onları diyarın sahibi kaldırır.");
    }

    private static void SendList(Visitor visitor)
    {
        var (account, own) = (visitor.Account, Trusted(visitor.Account, visitor.Device));
        var list = Extension.OfMobile(Feature, List).U8(MobileResult.Done).U8(1).U8(Convert.ToByte(account.OnlyTrustedDevices))
            .U8(Convert.ToByte(visitor.Device.Length > 0)).U8(Convert.ToByte(own != null)).U8(Most).U8((byte)account.Devices.Count);
        foreach (var device in account.Devices)
        {
            list.U32(device.Id).Text16(device.Name).U32((uint)device.Added.ToUnixTimeSeconds())
                .U32((uint)Math.Max(0, device.LastUsed.ToUnixTimeSeconds())).U8(Convert.ToByte(device == own));
        }
        visitor.Send(list);
    }

    private void TakeDevice(Visitor visitor, Packet packet, byte operation)
    {
        var name = packet.ReadText().Trim();
        if (packet.IsCut())
            return;
        var result = visitor.Device.Length == 0 ? MobileResult.Unsuitable
            : name.Length is 0 or > LongestName || name.Any(char.IsControl) || (operation == Add && !visitor.Account.OnlyTrustedDevices) ? MobileResult.Invalid
            : Trust(visitor, name);
        visitor.Send(Extension.OfMobile(Feature, operation).U8(result));
        if (result == MobileResult.Done)
            SendList(visitor); // no client asks for it again
    }

    private byte Trust(Visitor visitor, string name)
    {
        var (account, wasOn) = (visitor.Account, visitor.Account.OnlyTrustedDevices);
        TrustedDevice? added = null;
        if (Trusted(account, visitor.Device) == null)
        {
            if (account.Devices.Count >= Most)
                return MobileResult.LimitReached;
            var id = account.Devices.Select(device => device.Id).DefaultIfEmpty().Max() + 1;
            account.Devices.Add(added = new TrustedDevice(id, name, visitor.Device, _world.Date) { LastUsed = _world.Date });
        }
        account.OnlyTrustedDevices = true;
        if (_world.Players.Accounts.SaveNow(account))
            return MobileResult.Done;
        account.OnlyTrustedDevices = wasOn;
        if (added != null)
            account.Devices.Remove(added);
        return MobileResult.NotSaved;
    }
}
