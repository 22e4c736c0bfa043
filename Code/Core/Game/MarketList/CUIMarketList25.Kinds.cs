namespace Velquor.Core;

// Armour and weapons of one kind, out of the page or the history that the server has sent.
public sealed partial class CUIMarketList25
{
    private const string ArmourBox = "sel_zirh_turu", WeaponBox = "sel_silah_turu";

    private static readonly string[] s_ZirhTr = ["Tümü", "Kask", "Göğüslük", "Pantolon", "Eldiven", "Çizme", "Kalkan"];
    private static readonly string[] s_ZirhEn = ["All", "Helmet", "Pauldron", "Pads", "Gauntlets", "Boots", "Shield"];
    private static readonly string[] s_SilahTr = ["Tümü", "Hançer", "Kılıç", "Balta", "Topuz", "Mızrak", "Yay", "Asa"];
    private static readonly string[] s_SilahEn = ["All", "Dagger", "Sword", "Axe", "Mace", "Spear", "Bow", "Staff"];

    /// <summary>
    /// Opens a list to choose from: gets the id of the box, what there is, which of that is chosen, and what takes the choice. Without one
    /// each press goes on to the next. In English: "mobile: opens".
    /// </summary>
    public static Action<string, string[], int, Action<int>>? MobilAcilir;

    // All rows of the page. In English: "raw".
    private readonly List<Satir> m_Ham = [];

    // All that the player has bought and sold
    private readonly List<Gecmis> _deals = [];

    // What is chosen. In English: "armour" and "weapon".
    private int m_iZirh, m_iSilah;

    private static string[] ArmourKinds => Array.ConvertAll(Q7Lang.IsTurkish ? s_ZirhTr : s_ZirhEn, Q7Lang.ToGame);

    private static string[] WeaponKinds => Array.ConvertAll(Q7Lang.IsTurkish ? s_SilahTr : s_SilahEn, Q7Lang.ToGame);

    /// <summary>Takes over the rows and deals that are of the chosen kinds. In English: "filter".</summary>
    public void Suz()
    {
        m_Satirlar.Clear();
        m_Satirlar.AddRange(m_Ham.Where(row => Uyar(row.Esya)));
        m_Gecmis.Clear();
        m_Gecmis.AddRange(_deals.Where(deal => Uyar(deal.Esya)));
        ShowKinds();
    }

    /// <summary>Whether an item is of the chosen kinds. In English: "fits".</summary>
    public bool Uyar(uint esya) =>
        (m_iZirh == 0 && m_iSilah == 0)
        || (CGameBase.OfflineItemSpec(esya, 1)?.pItemBasic is { } item && (m_iZirh == 0 || IsArmour(item)) && (m_iSilah == 0 || IsWeapon(item)));

    private bool IsArmour(__TABLE_ITEM_BASIC item)
    {
        const int shield = 60;
        return m_iZirh switch
        {
            1 => item.byAttachPoint == 7,
            2 => item.byAttachPoint == 5,
            3 => item.byAttachPoint == 6,
            4 => item.byAttachPoint == 8,
            6 => item.byClass == shield,
            _ => item.byAttachPoint == 9,
        };
    }

    private bool IsWeapon(__TABLE_ITEM_BASIC item) => m_iSilah switch
    {
        1 => item.byClass is >= 10 and < 20,
        2 => item.byClass is >= 20 and < 30,
        3 => item.byClass is >= 30 and < 40,
        4 => item.byClass is >= 40 and < 50,
        5 => item.byClass is >= 50 and < 60,
        6 => item.byClass is >= 70 and < 90,
        _ => item.byClass is >= 100 and < 120,
    };

    private void ShowKinds()
    {
        CMobilDugme25.Yazi(Find(ArmourBox), ArmourKinds[m_iZirh]);
        CMobilDugme25.Yazi(Find(WeaponBox), WeaponKinds[m_iSilah]);
    }

    private bool ChooseKind(string id)
    {
        var isArmour = id == ArmourBox;
        if (!isArmour && id != WeaponBox)
            return false;
        var (kinds, chosen) = isArmour ? (ArmourKinds, m_iZirh) : (WeaponKinds, m_iSilah);
        if (MobilAcilir is { } open)
            open(id, kinds, chosen, Take);
        else
            Take((chosen + 1) % kinds.Length);
        return true;

        void Take(int kind)
        {
            if (isArmour)
                m_iZirh = kind;
            else
                m_iSilah = kind;
            Suz();
            ShowPart(0);
        }
    }

    [Reset(Lifetime.Client)]
    private static void ResetHook() => MobilAcilir = null;
}
