using static Velquor.Core.TextResources;

namespace Velquor.Core;

// The things of a zone that do something, for the buttons of small screens.
public partial class CGameProcMain
{
    /// <summary>The shapes of the present zone that have a number; null without a world. In English: "mobile: objects".</summary>
    public static List<CQ7Shape>? MobilNesneler25() => (ACT_WORLD as CQ7TerrainManager)?.m_pShapes?.m_ShapesHaveID;

    /// <summary>Uses one of them, when the player stands near enough. In English: "mobile: open the object".</summary>
    public void MobilNesneAc25(CQ7Shape? shape)
    {
        if (shape is not { m_iEventID: not 0 } || s_pPlayer is not { } player)
            return;
        var isBindPoint = shape.m_iEventType == ObjectEvents.BindPoint;
        if (!IsNearOrTell(shape, isBindPoint ? IDS_BIND_POINT_REQUEST_FAIL : IDS_ERR_REQUEST_OBJECT_EVENT_SO_FAR))
            return;
        player.m_pObjectTarget = shape;
        if (isBindPoint)
            AskForBindPoint();
        else
            MsgSend_ObjectEvent(shape.m_iEventID, shape.m_iNPC_ID);
    }

    private static void AskForBindPoint() =>
        MessageBoxPost(fmt.format_text_resource(IDS_REQUEST_BINDPOINT), "", Q7UIDef.MB_YESNO, GameDef.BEHAVIOR_REQUEST_BINDPOINT);
}
