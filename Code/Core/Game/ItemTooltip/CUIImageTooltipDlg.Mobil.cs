namespace Velquor.Core;

// Small screens get shorter descriptions, and the time that a costume has left.
public sealed partial class CUIImageTooltipDlg
{
    private const uint SpellScroll = 910079000, SecondSpellScroll = 890113000;

    // Turkish descriptions of the premium store's items. In English: "power-up store, short".
    private static readonly Dictionary<uint, string> s_PusKisa25 = new()
    {
        [346600000] = "Çantada Kullan: hesabına 1 TL bakiye yükler.",
        [346700000] = "Çantada Kullan: hesabına 5 TL bakiye yükler.",
        [346800000] = "Çantada Kullan: hesabına 10 TL bakiye yükler.",
        [346900000] = "Çantada Kullan: hesabına 20 TL bakiye yükler.",
        [347000000] = "Çantada Kullan: hesabına 50 TL bakiye yükler.",
        [347100000] = "Çantada Kullan: hesabına 100 TL bakiye yükler.",
        [389390000] = "Kullanınca HP yeniler.",
        [810227000] = "Giydiğin eşyaları tamir eder.",
    };

    /// <summary>Whether items of a class go without their description: weapons, jewellery and armour. In English: "mobile: no description".</summary>
    public static bool MobilAciklamaYok25(int itemClass) => itemClass
        is 11 or 21 or 22 or 31 or 32 or 41 or 42 or 51 or 52 or 60 or 70 or 71 or 80 or (>= 91 and <= 95) or 100 or 110 or 130
        or 210 or 220 or 230 or 240;

    // Keys, pet food and hats are of the class of jewellery too.
    private static bool IsPlainGear(__TABLE_ITEM_BASIC basic) => basic.byAttachPoint < GameDef.ITEM_POS_INVENTORY && MobilAciklamaYok25(basic.byClass);

    /// <summary>What stands in for an item's description. In English: "mobile: short description".</summary>
    public static string MobilKisaAciklama25(__IconItemSkill item, string remark)
    {
        var key = CGameBase.BaseNumber(item.GetItemID());
        if (key is SpellScroll or SecondSpellScroll)
        {
            return Q7Lang.L("Increases magic spell damage by 20%. Magician only; cannot be used together with the Scroll of Attack.",
                "%20 büyü hasarı artışı sağlar. Yalnız Büyücü (Magician) kullanabilir; Saldırı Parşömeni ile birlikte kullanılamaz.");
        }
        if (Q7Lang.IsTurkish && s_PusKisa25.TryGetValue(key, out var turkish))
            return Q7Lang.ToGame(turkish);
        if (item.pItemBasic is not { byClass: CostumeClass } basic)
            return remark;
        return basic.byAttachPoint switch
        {
            100 => Q7Lang.L("Grants extra stats while worn.", "Takıldığı sürece ek özellikler sağlar."),
            >= 105 and <= 109 => Q7Lang.L("Costume: grants extra stats while worn.", "Kostüm: giyildiği sürece ek özellikler sağlar."),
            110 => Q7Lang.L("Wings: grant extra stats while worn.", "Kanat: takıldığı sürece ek özellikler sağlar."),
            111 => FairyDescription(basic.szName, key),
            112 => Q7Lang.L("Tattoo: grants extra stats while worn.", "Dövme: takıldığı sürece ek özellikler sağlar."),
            113 => Q7Lang.L("Talisman: grants extra stats while worn.", "Tılsım: takıldığı sürece ek özellikler sağlar."),
            114 => Q7Lang.L("Emblem: grants extra stats while worn.", "Amblem: takıldığı sürece ek özellikler sağlar."),
            _ => remark,
        };
    }

    private static string FairyDescription(string name, uint key)
    {
        if (name.Contains("fenwyrd", StringComparison.OrdinalIgnoreCase))
            return Q7Lang.L("Automatically collects all dropped boxes.", "Otomatik olarak bütün kutuları toplar.");
        if (name.Contains("quorran", StringComparison.OrdinalIgnoreCase) || key == CUIDroppedItemDlg.OFFLINE_QUORRAN_BASE)
            return Q7Lang.L("Automatically collects all dropped boxes.", "Bütün kutuları otomatik toplar.");
        return Q7Lang.L("Fairy: grants its bonus while summoned.", "Peri: çağrılıyken bonusunu sağlar.");
    }

    // Costumes do not wear out, so their time takes the place of the durability.
    private static bool ShowsTimeAsGauge(__IconItemSkill item) => COfflineUI.Mobil25 && item.pItemBasic?.byClass == CostumeClass;

    private static string MobilTimeLeft(__IconItemSkill item)
    {
        var expiry = item.Expires != 0 ? item.Expires : CGameProcedure.s_pProcMain?.MobilEsyaBitis25(item.GetItemID()) ?? 0;
        if (expiry > 0)
            return ItemTime.LeftText(ItemTime.SecondsUntil(expiry));
        return item.GetItemID() == CUIDroppedItemDlg.OFFLINE_QUORRAN_BASE ? Q7Lang.L("Duration: 30 days", "Süre: 30 gün") : "";
    }
}
