namespace Velquor.Tests.Practice;

/// <summary>What a test asks of one window. <see cref="WholeClient.Find"/> looks through all that show.</summary>
internal static class WindowSteps
{
    extension(CQ7UIBase window)
    {
        public CQ7UIBase Control(string id) => COfflineUI.Find(window, id)!;

        public string TextOf(string id) => Q7Lang.Plain(COfflineUI.Find<CQ7UIString>(window, id)!.m_szString);

        /// <summary>Has the window take a click on a button, wherever that lies.</summary>
        public void Push(string id) => window.ReceiveMessage(window.Control(id), Q7UIDef.UIMSG_BUTTON_CLICK);
    }
}
