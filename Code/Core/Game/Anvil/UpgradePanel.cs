namespace Velquor.Core;

/// <summary>The base of the panels in which the forgemasters raise items: a cell shows what came of the last try.</summary>
public abstract class UpgradePanel : CUIMobilCanta25
{
    private const string Result = "yuva_sonuc";

    private uint m_dwSonuc; // The first item that came out, 0 for none. In English: "result".
    private string? _question;

    public override void OnLoaded()
    {
        base.OnLoaded();
        BindTap(Result);
    }

    public override void OnOpen()
    {
        base.OnOpen();
        ShowResult(0);
    }

    public override bool OnSlot(string szID, CQ7UIBase pNode)
    {
        if (szID != Result)
            return base.OnSlot(szID, pNode);
        if (m_dwSonuc != 0)
            Txt(this, "txt_bilgi", ItemName(m_dwSonuc));
        return true;
    }

    protected override void Yazilar()
    {
        base.Yazilar();
        DugmeYazi("btn_yukselt", Q7Lang.L("Upgrade", "Yükselt"));
        DugmeYazi("btn_iptal", Q7Lang.L("Clear", "Temizle"));
        DugmeYazi("btn_onizle", Q7Lang.L("Preview", "Önizleme"));
    }

    /// <summary>Asks whether to try it. The question goes when the panel does.</summary>
    protected void Ask(string question, Action onYes) => COffline2622Prompt.Choose(Baslik, _question = question, onYes, null);

    protected override void OnHidden25()
    {
        base.OnHidden25();
        if (_question != null && COffline2622Prompt.IsAsking(_question))
            COffline2622Prompt.Withdraw();
    }

    protected void ShowResult(uint item)
    {
        m_dwSonuc = item;
        EsyaSimge(Result, item, 1);
    }
}
