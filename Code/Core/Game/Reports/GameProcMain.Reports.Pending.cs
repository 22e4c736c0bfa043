/*
 * The handlers here do nothing, and OfflineChatCommandK25M returns false for whatever line it
 * gets.
 */
namespace Velquor.Core;

public partial class CGameProcMain
{
    public void OfflineReportMsgBox(int behaviour, bool yes)
    {
    }

    public void MsgRecv_Report25(Packet pkt)
    {
    }

    public void MsgSend_ReportList25(int page)
    {
    }

    public bool OfflineChatCommandK25M(string szCmd) => false;
}
