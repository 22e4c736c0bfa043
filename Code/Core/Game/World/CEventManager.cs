namespace Velquor.Core;

/// <summary>The event rectangles of a zone, and the one in which the player's character stands.</summary>
public sealed class CEventManager : IDisposable
{
    private const short NoEvent = -1;

    // Rectangles of this type lay an effect on whoever stands in them.
    private const short EffectEvent = 3;
    private const int Effect = 10100;
    private const int EffectIndex = 5;

    public readonly List<CEventCell> m_lstEvents = [];

    // Where the character stands
    public short m_sEventType = NoEvent;
    public _RECT m_rcEvent;

    public static bool PtInRect(int x, int z, _RECT rect) => x >= rect.left && x <= rect.right && z >= rect.top && z <= rect.bottom;

    /// <summary>False when there is no such file, or, with a line in the log, a bad one.</summary>
    public bool LoadFromFile(string fileName)
    {
        Release();
        using var file = new FileReader();
        if (!file.OpenExisting(fileName))
            return false;
        try
        {
            for (var left = file.ReadCount(CEventCell.Size, "event cells"); left > 0; left--)
            {
                m_lstEvents.Add(new CEventCell());
                m_lstEvents[^1].Load(file);
            }
            return true;
        }
        catch (Q7RuntimeError e)
        {
            Log.warn("{} - Failed to read file ({})", fileName, e.Message);
            return false;
        }
    }

    /// <summary>Moves the character to a place; gives the type of the event there, −1 for none.</summary>
    public short SetPos(float x, float z)
    {
        var (gridX, gridZ) = (FloatToInt.Truncate(x), FloatToInt.Truncate(z));
        if (PtInRect(gridX, gridZ, m_rcEvent))
            return m_sEventType;
        var cell = CellAt(gridX, gridZ);
        var type = cell?.m_sEventType ?? NoEvent;
        if (type != m_sEventType)
            Behavior(type, m_sEventType);
        m_rcEvent = cell?.m_Rect ?? default;
        return m_sEventType = type;
    }

    /// <summary>Ends what the rectangle that was left did, and starts what the new one does.</summary>
    public void Behavior(short eventType, short previousType)
    {
        if (CGameBase.s_pPlayer?.IDNumber() is not { } self)
            return;
        if (previousType == EffectEvent)
            CGameProcedure.s_pFX?.Stop(self, self, Effect, EffectIndex, true);
        if (eventType == EffectEvent)
            CGameProcedure.s_pFX?.TriggerBundle(self, 0, Effect, self, -1, EffectIndex, -1);
    }

    public void Release()
    {
        (m_sEventType, m_rcEvent) = (NoEvent, default);
        m_lstEvents.Clear();
    }

    public void Dispose() => Release();

    private CEventCell? CellAt(int x, int z)
    {
        foreach (var cell in m_lstEvents)
        {
            if (PtInRect(x, z, cell.m_Rect))
                return cell;
        }
        return null;
    }
}
