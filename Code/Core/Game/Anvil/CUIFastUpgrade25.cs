/*
 * Lets the player pick items, previews what bringing them to the server's target grade costs at
 * least, and asks for the run. OnOpen requests the rules, and their answer refills the costs and
 * chances behind the preview. Taps reach OnSlot, and a changed choice goes through SecimDegisti,
 * which redraws bag, cells and preview together. Ask freezes the picks in a message body and hands
 * its sending to a question, and the run's answer comes back as a report in the same text.
 */
using System.Globalization;
using System.Text;
using static Velquor.Core.CMobil25;

namespace Velquor.Core;

/// <summary>The blacksmith's fast upgrade: up to nine items climb to one grade in a single run, in which every try costs money.</summary>
public sealed partial class CUIFastUpgrade25 : UpgradePanel
{
    /// <summary>The cells of what is picked. In English: "cells of the choice".</summary>
    public const int SECIM_YUVA = 9;

    private const string Choice = "yuva_esya_";

    private static CUIFastUpgrade25? s_p;

    public override string PcId => "re_fast_upgrade";

    public override string MobilId => "mobil_upg_fast";

    public override string Baslik => Title;

    /// <summary>
    /// The limit comes from the server as a byte, so it is held between one and the number of
    /// cells: 0 gives 1, and 20 gives 9.
    /// </summary>
    public override int AzamiSecim => Math.Clamp(m_iAzami, 1, SECIM_YUVA);

    private static string Title => Q7Lang.L("Fast upgrade", "Hızlı yükseltme");

    private static string TapItems => Q7Lang.L("Tap items in your bag to add them.", "Eşyalara dokunarak ekle.");

    private static string SelectFirst => Q7Lang.L("Select items first.", "Önce eşya seç.");

    public static CUIFastUpgrade25? Get() => Get(ref s_p);

    public static void Open25() => Get()?.Open();

    public static void Toggle25() => Get()?.Toggle();

    public override void OnLoaded()
    {
        base.OnLoaded();
        for (var i = 0; i < SECIM_YUVA; i++)
            BindTap(ControlNumbers.Numbered(Choice, i));
    }

    public override void OnOpen()
    {
        base.OnOpen();
        SecimCiz(Choice, SECIM_YUVA);
        // Until the answer comes, the preview works with the rules already held. With empty lists
        // ClimbFrom finds a cost of 0, which is why TakeRules previews again.
        Send(SYS_HIZLI, Rules);
        Txt(this, "txt_bilgi", TapItems);
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        if (SecimDokun(szID, Choice))
            return true;
        switch (szID)
        {
            case "btn_iptal":
                Sec();
                SecimDegisti();
                return true;
            case "btn_onizle":
                Onizle(bTam: true);
                return true;
            case "btn_yukselt":
                Ask();
                return true;
            default:
                return base.OnSlot(szID, pNode);
        }
    }

    /// <summary>
    /// Gives null for an item that passes, else the reason from the first check that fails. The
    /// item must have its pItemBasic.
    /// </summary>
    protected override string? Uygun(int iSlot, __IconItemSkill sp)
    {
        if (sp.pItemBasic!.byContable != 0)
            return Q7Lang.L("Stackable items cannot be upgraded.", "Yığılan eşya yükseltilmez.");
        if (CUIItemUpgrade.WhyNever(sp) is { } why)
            return why;
        // The target itself is already too high: with a target of 5, a +5 item is refused here and
        // a +4 item goes on to the last check.
        if (ArtiOf(EsyaNo(sp)) >= m_iHedef)
            return Q7Lang.Fill(Q7Lang.L("Already +{0} or higher.", "Zaten +{0} ya da üstü."), m_iHedef);
        return CUIItemUpgrade.HasNextGrade(sp) ? null : fmt.format_text_resource(TextResources.IDS_ITEM_UPGRADE_CANNOT_PERFORM);
    }

    protected override void SecimDegisti()
    {
        CantaCiz();
        SecimCiz(Choice, SECIM_YUVA);
        Onizle(bTam: false);
    }

    protected override void Ciz() => SecimDegisti();

    protected override void Yazilar()
    {
        base.Yazilar();
        Etiket("txt_secim", "Items to upgrade", "Yükseltilecek eşyalar");
    }

    /// <summary>Tells what the run costs at least; in full also each item's cost and chance. In English: "preview".</summary>
    private void Onizle(bool bTam)
    {
        var picked = Picks;
        if (picked.Count == 0)
        {
            Txt(this, "txt_bilgi", bTam ? SelectFirst : TapItems);
            return;
        }
        var (text, total) = (new StringBuilder(), 0L);
        foreach (var (_, item) in picked)
        {
            // The sum assumes that each try succeeds, hence "at least" in the text. With a target
            // of 3, costs of 200 and 300 at grades 1 and 2, and chances of 80 and 50, a +1 item
            // shows 500 Crell and %40.
            var (cost, chance) = ClimbFrom(ArtiOf(item));
            total += cost;
            if (bTam)
                text.Append(CultureInfo.InvariantCulture, $"{ItemName(item)}: {Num(cost)} Crell, %{chance * 100:0}\n");
        }
        text.AppendFormat(CultureInfo.InvariantCulture, Q7Lang.L(
            (picked.Count == 1 ? "{0} item" : "{0} items") + " → +{1}, at least {2} Crell (each try costs, failures too).",
            "{0} eşya → +{1}, en az {2} Crell (her deneme bedellidir, başarısız da)."), picked.Count, m_iHedef, Num(total));
        Txt(this, "txt_bilgi", text.ToString());
    }

    // What is asked for is what the player sees now, whatever happens to the bag behind the question.
    private void Ask()
    {
        var picked = Picks;
        if (picked.Count == 0)
        {
            Txt(this, "txt_bilgi", SelectFirst);
            return;
        }
        // A count byte comes first, then a slot byte and a four-byte number for each item, so
        // three items add 1 + 3 × 5 = 16 bytes.
        var body = new Body().U8(picked.Count);
        foreach (var (slot, item) in picked)
            body.U8(slot).U32(item);
        var question = Q7Lang.L(picked.Count == 1 ? "Upgrade {0} item to +{1}? ({2})" : "Upgrade {0} items to +{1}? ({2})", "{0} eşya yükseltilip +{1} yapılsın mı? ({2})");
        // The callback sends the body built above and does not read Picks again, so slots and
        // numbers match the question.
        Ask(Q7Lang.Fill(question, picked.Count, m_iHedef, CostOfFailure), () => Send(SYS_HIZLI, Run, body));
    }

    [Wiring(WiringGroup.Windows)]
    private static void Wire()
    {
        ChatCommandWords.Register(Open25, "fastupgrade", "hizli", "hızlı");
        PanelKeys.Register(Toggle25, "upg_fast");
    }

    [Reset(Lifetime.Character)]
    private static void ResetStatics() => WindowSetUp.Drop(ref s_p);
}
