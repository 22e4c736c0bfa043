namespace Velquor.Core;

/// <summary>The byte channel of the run-time windows, and the bag that many of them work with.</summary>
public static partial class COffline2622Seal
{
    /// <summary>The slots of the bag.</summary>
    public const int BagCells = 28;

    // What the server says of an item in its flag
    public const byte FLAG_RENTED = 1;
    public const byte FLAG_CHAR_SEAL = 2;
    public const byte FLAG_SEALED = 4;
    public const byte FLAG_NOT_BOUND = 7;
    public const byte FLAG_BOUND = 8;

    /// <summary>Sends a request of the channel. Without it there is no such channel.</summary>
    public static Action<byte[]>? HostRaw;

    /// <summary>Asks the server to seal or release an item: kind, item number, bag slot and key.</summary>
    public static Action<byte, uint, int, string>? HostItemSeal;

    /// <summary>Sends a request; the player is told when there is no channel.</summary>
    public static void Raw(Buf body)
    {
        if (HostRaw != null)
            HostRaw(body.ToArray());
        else
            COffline2622Window.SystemMsg(Q7Lang.Ui("Not connected."));
    }

    /// <summary>The first slot of the bag that holds an item, -1 for none.</summary>
    public static int FindBag(uint item)
    {
        for (var cell = 0; cell < BagCells; cell++)
        {
            if (BagItem(cell)?.GetItemID() == item)
                return cell;
        }
        return -1;
    }

    /// <summary>The slot of an item that was last seen in one: the player may have moved it beside the window that is about it. The same slot when it is gone.</summary>
    public static int FindBag(uint item, int seenIn) =>
        BagItem(seenIn)?.GetItemID() != item && FindBag(item) is >= 0 and var cell ? cell : seenIn;

    /// <summary>The item in a slot of the bag.</summary>
    public static __IconItemSkill? BagItem(int cell) =>
        (uint)cell < BagCells ? CGameProcedure.s_pProcMain?.m_pUIInventory?.BagSlot(cell) : null;

    public static string Txt(uint id) => COffline2622Merchant.Txt(id);

    /// <summary>Hands an answer of the channel to the window that it is for.</summary>
    public static void RecvCharacterSeal(byte[]? body)
    {
        var answer = new Rd(body);
        switch (answer.B())
        {
            case 1:
                COffline2622CharacterSeal.RecvList(answer);
                break;
            case 2:
                COffline2622CharacterSeal.RecvScroll(answer);
                break;
            case 3:
                COffline2622CharacterSeal.RecvRing(answer);
                break;
            case 4:
                COffline2622CharSealTip.Recv(answer);
                break;
            case 32:
                COffline2622SealKey.RecvSetCode(answer.B());
                break;
            case 33:
                COffline2622HermeticSeal.RecvNeed(answer.D(), answer.W());
                break;
            case 49:
                COffline2622ItemList.Recv(answer);
                break;
            case 80:
                COffline2622Vanguard.Recv(answer);
                break;
            case 112:
                COffline2622ZivadShout.Recv(answer);
                break;
        }
    }

    [Reset(Lifetime.Host)]
    private static void ResetStatics()
    {
        HostRaw = null;
        HostItemSeal = null;
    }
}
