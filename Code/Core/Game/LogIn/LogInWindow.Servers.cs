namespace Velquor.Core;

// The game servers, in the order in which they were received.
public abstract partial class LogInWindow
{
    public readonly List<__GameServerInfo> m_ListServerInfos = [];

    /// <summary>Which server is selected, -1 for none.</summary>
    protected abstract int SelectedServer { get; }

    /// <summary>Shows the servers of the list.</summary>
    public abstract void ServerInfoUpdate();

    /// <summary>Adds a copy of a record.</summary>
    public bool ServerInfoAdd(__GameServerInfo info)
    {
        m_ListServerInfos.Add(info.Clone());
        return true;
    }

    public int ServerInfoCount() => m_ListServerInfos.Count;

    /// <summary>Name, address and players of a server; false when there is none at that place.</summary>
    public bool ServerInfoGet(int index, out __GameServerInfo info)
    {
        info = new __GameServerInfo();
        if ((uint)index >= (uint)m_ListServerInfos.Count)
            return false;
        info.CopyFrom(m_ListServerInfos[index]);
        return true;
    }

    /// <summary>The selected server; false when there is none.</summary>
    public bool ServerInfoGetCur(out __GameServerInfo info) => ServerInfoGet(SelectedServer, out info);

    /// <summary>A game server, as the log-in server tells of it.</summary>
    public sealed class __GameServerInfo
    {
        public string szName = "";

        /// <summary>The address, perhaps with a colon and the port.</summary>
        public string szIP = "";
        public int iConcurrentUserCount;
        public int iServerNo;
        public int iGroup;
        public int iCapacity;
        public int iFreeCapacity;
        public byte byScreenType;

        // What the kings of the two nations have to say
        public string szDorvaskKing = "";
        public string szDorvaskNotice = "";
        public string szVantKing = "";
        public string szVantNotice = "";

        public __GameServerInfo()
        {
        }

        public __GameServerInfo(string name, string address, int users)
        {
            szName = name;
            szIP = address;
            iConcurrentUserCount = users;
        }

        /// <summary>Forgets name, address and players.</summary>
        public void Init()
        {
            szName = "";
            szIP = "";
            iConcurrentUserCount = 0;
        }

        public __GameServerInfo Clone() => (__GameServerInfo)MemberwiseClone();

        /// <summary>Takes name, address and players of another record.</summary>
        public void CopyFrom(__GameServerInfo src)
        {
            szName = src.szName;
            szIP = src.szIP;
            iConcurrentUserCount = src.iConcurrentUserCount;
        }

        /// <summary>1 when the first has at least as many players as the second, else 0.</summary>
        public static int Compare(__GameServerInfo x, __GameServerInfo y) => x.iConcurrentUserCount >= y.iConcurrentUserCount ? 1 : 0;
    }
}
