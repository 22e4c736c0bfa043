using Velquor.Practice.Server;

namespace Velquor.Tests.Practice;

/// <summary>Using a storage, as a player does it.</summary>
internal static class StorageSteps
{
    public const short Innkeeper = 12003;

    /// <summary>A merchant who stands so near that the innkeeper still hears who talks to him.</summary>
    public const short Neighbour = 13004;

    public static CQ7UIArea Shelf(this CUIWareHouseDlg storage, int slot) => storage.GetChildAreaByiOrder(Q7UIDef.UI_AREA_TYPE_TRADE_NPC, slot)!;

    public static CQ7UIArea BagCell(this CUIWareHouseDlg storage, int slot) => storage.GetChildAreaByiOrder(Q7UIDef.UI_AREA_TYPE_TRADE_MY, slot)!;

    /// <summary>What the window shows otherwise than the server keeps it.</summary>
    public static IEnumerable<string> Differences(this CUIWareHouseDlg storage, Vault vault)
    {
        if (storage.StoredGold != vault.Money)
            yield return $"the stored money is {storage.StoredGold}, on the server {vault.Money}";
        for (var index = 0; index < storage.m_pMyWare.Length; index++)
        {
            var (shown, kept) = (storage.Stored(index), vault.Items.GetValueOrDefault(index));
            if ((shown?.GetItemID(), shown?.iCount) != (kept?.Number, kept?.Count))
                yield return $"stored slot {index} holds {shown?.iCount} of {shown?.GetItemID()}, on the server {kept}";
            if (shown != null && shown.pUIIcon?.m_rcRegion != storage.Shelf(index % storage.m_iSlots25).m_rcRegion)
                yield return $"the icon of stored slot {index} is not on its cell";
        }
        if (storage.m_Children.OfType<CQ7UIIcon>().Count() != vault.Items.Count + storage.m_pMyWareInv.Count(item => item != null))
            yield return "an icon belongs to no slot";
    }

    extension(WholeClient client)
    {
        public void AskInnkeeper(string service, CQ7UIBase? answer = null)
        {
            client.TalkTo(Innkeeper);
            client.AskInnkeeperFor(service, answer);
        }

        /// <summary>Takes one of the services that the innkeeper has listed.</summary>
        public void AskInnkeeperFor(string service, CQ7UIBase? answer = null)
        {
            client.Pick(service);
            client.Until(() => answer?.m_bVisible != false);
            client.Step(2);
        }

        /// <summary>Answers the question for a count or an amount.</summary>
        public void Count(int count)
        {
            CQ7UIWndBase.s_pCountableItemEdit!.SetQuantity(-1);
            client.Type($"{count}");
            client.Strike(Key.Enter);
        }
    }
}
