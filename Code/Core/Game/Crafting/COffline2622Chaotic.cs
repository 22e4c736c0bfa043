/*
 * Runs the generator window from the placed piece to the reward. Select puts a copy of a bag item
 * on the cell and keeps its number in m_dwPiece; Start sets m_bRunning and turns the wheels. Stop
 * swaps that for m_bWaiting and marks a request as pending, which Tick sends once enough time has
 * passed since the last one. The answer comes through MsgRecv to Result, which ends the wait and
 * shows the reward or the refusal; without an answer, GiveUp ends it.
 */
using System.Globalization;
using static Velquor.Core.COffline2622Seal;

namespace Velquor.Core;

/// <summary>The generator, which breaks a piece into a reward. Start spins its wheels, for show; Stop asks the server.</summary>
public sealed partial class COffline2622Chaotic : COffline2622BagWindow
{
    private const string Layout = @"ui\re_piecechange.uif", Notice = "piece_change_text";
    private const int MoveBar = 50, WiderMoney = 40;
    private const uint PieceEffect = 251;
    /// <summary>
    /// Broken and NoPiece are answer codes, Rare and Good are values of the effect byte. Other
    /// codes get the general refusal text, other effects no praise.
    /// </summary>
    private const byte Broken = 1, NoPiece = 4, Rare = 1, Good = 2;
    private const float SecondsBetweenRequests = 1.6f, SecondsBetweenBagChecks = 0.5f, DotsASecond = 4;

    private static readonly string[] SPIN = ["Turning . - Stop", "Turning .. - Stop", "Turning ... - Stop"];
    private static readonly string[] s_SpinTr = ["Dönüyor . - Durdur", "Dönüyor .. - Durdur", "Dönüyor ... - Durdur"];

    public static COffline2622Chaotic? s_pInstance;

    private readonly AnswerWait _answer;
    private __IconItemSkill? m_pOnSlot, _reward;
    private CQ7UIString? _notice;
    private int m_iNpc, m_iSendSlot;
    private uint m_dwPiece;
    private bool m_bRunning, m_bWaiting, m_bSendPending;
    private float m_fNextSend, m_fNextBagRefresh, m_fSpin;

    public COffline2622Chaotic() => _answer = new AnswerWait(GiveUp);

    private static string PlaceOne => Q7Lang.L("Place one of the 7 pieces.", "7 parçadan birini koy.");

    /// <summary>
    /// Holds from Start until the answer or GiveUp, and keeps the piece from being changed
    /// meanwhile. Stop clears m_bRunning before it sets m_bWaiting.
    /// </summary>
    private bool IsBusy => m_bRunning || m_bWaiting;

    /// <summary>
    /// A null item, or one without basic data, compares null with PieceEffect and so is no piece.
    /// </summary>
    public static bool IsPiece(__IconItemSkill? item) => item?.pItemBasic?.dwEffectID2 == PieceEffect;

    public static void Open(int npc)
    {
        if ((s_pInstance = Made(s_pInstance, Layout, MoveBar)) is not { } window)
            return;
        window.m_iNpc = npc;
        window.Clear();
        window.FillBag();
        window.MobilHazirla25();
        window.Open();
    }

    /// <summary>Takes the answer to a break, from behind its sub-code.</summary>
    public static void MsgRecv(Packet pkt)
    {
        // On a refusal nothing is read after this byte.
        if (pkt.read_byte() is not Broken and var refusal)
        {
            Result(refusal, 0, 0);
            return;
        }
        var reward = pkt.read_uint();
        // These three reads step over six bytes to reach the effect; without them it would be read
        // from the wrong place.
        pkt.read_byte();
        pkt.read_uint();
        pkt.read_byte();
        var effect = pkt.read_byte();
        Result(Broken, reward, effect);
    }

    public static void Result(int code, uint reward, int effect)
    {
        if (s_pInstance is not { } window)
            return;
        window.EndWait();
        if (code == Broken)
        {
            window.ShowReward(reward, effect);
            return;
        }
        window.m_bRunning = false;
        window.Bildir25(code == NoPiece
            ? Q7Lang.L("This item is not a generator piece.", "Bu eşya jeneratör parçası değil.")
            : Q7Lang.L("The generator refused (full bag or weight?).", "Jeneratör reddetti (çanta dolu ya da ağırlık?)."));
    }

    [Reset(Lifetime.Character)]
    public static void Reset25() => WindowSetUp.Drop(ref s_pInstance);

    public override bool Load(FileReader? reader)
    {
        if (!base.Load(reader))
            return false;
        this.AlsoStyled(Q7UIDef.UISTYLE_USER_MOVE_HIDE);
        // Only the left edge moves, so the text grows by 40 to the left and its right edge stays.
        if (Find("text_gold") is { m_rcRegion: var money } text)
            text.SetRegion(money with { left = money.left - WiderMoney });
        _notice = Str(Notice);
        _notice?.SetString(PlaceOne);
        Show("btn_conversation", false);
        return true;
    }

    public override void Tick()
    {
        base.Tick();
        if (!m_bVisible)
            return;
        if (m_pDrag != null && m_pDrag.pUIIcon?.m_pParent?.m_eState != Q7UIDef.UI_STATE_ICON_MOVING)
            PutBack(Array.IndexOf(m_pBag, m_pDrag)); // the icon has lost the mouse
        var now = TimeGet();
        // Not during a drag, when the held icon is away from its cell.
        if (now >= m_fNextBagRefresh && m_pDrag == null)
        {
            m_fNextBagRefresh = now + SecondsBetweenBagChecks;
            LookForPiece();
        }
        MobilDurum25();
        _answer.Tick();
        if (IsBusy)
        {
            // Counts on while waiting too, so the wheels turn until EndWait releases them.
            m_fSpin += s_fSecPerFrm;
            CarkTick25();
        }
        // A request goes out at the earliest 1.6 seconds after the last: a Stop 0.5 seconds after
        // it is held back for another 1.1.
        if (m_bRunning)
            ShowTurning();
        else if (m_bSendPending && now >= m_fNextSend)
            SendBreak(now);
    }

    public override void Close()
    {
        Clear();
        base.Close();
    }

    public override bool OnButton(string id, CQ7UIBase sender)
    {
        if (id == "btn_start")
            Start();
        else if (id == "btn_stop")
            Stop();
        else
            return base.OnButton(id, sender);
        return true;
    }

    /// <summary>
    /// Brings the window back to its empty state, both on opening and on closing. A request still
    /// held back is dropped; one already sent is not recalled, and its answer still reaches Result.
    /// </summary>
    private void Clear()
    {
        EndWait();
        m_bRunning = false;
        m_bSendPending = false;
        m_pDrag = null;
        DropIcon(ref _reward);
        Select(-1);
    }

    private void EndWait()
    {
        _answer.End();
        m_bWaiting = false;
        ReleaseWheels();
    }

    /// <summary>
    /// The constructor hands this to _answer. The server may have broken the piece although no
    /// answer came, hence the advice to look into the bag.
    /// </summary>
    private void GiveUp()
    {
        EndWait();
        Bildir25(Q7Lang.L("The generator did not answer. Look into your bag before you try again.",
            "Jeneratör yanıt vermedi. Yeniden denemeden önce çantana bak."));
    }

    private void Start()
    {
        if (m_dwPiece == 0)
        {
            Bildir25(PlaceOne);
        }
        else if (!IsBusy && HasPiece())
        {
            DropIcon(ref _reward);
            (m_fSpin, m_bRunning) = (0, true);
            // For a piece without a list of rewards the wheels stay empty, but m_bRunning is set
            // all the same and Stop works as usual.
            CarkBasla25();
        }
    }

    private void Stop()
    {
        if (!m_bRunning || m_bWaiting)
            return;
        m_bRunning = false;
        if (HasPiece())
        {
            m_bWaiting = true;
            m_bSendPending = true;
            // Looked up now, not taken from the placing, because the piece may have changed its
            // slot since.
            m_iSendSlot = FindBag(m_dwPiece);
        }
    }

    // Takes the piece off and says so when the bag has no more of it.
    private bool HasPiece()
    {
        if (FindBag(m_dwPiece) >= 0)
            return true;
        ForgetPiece();
        Bildir25(Q7Lang.L("No more pieces.", "Parça kalmadı."));
        return false;
    }

    private void ForgetPiece()
    {
        m_bRunning = false;
        // During a wait the wheels are left to EndWait, which the answer or GiveUp calls.
        if (!m_bWaiting)
            ReleaseWheels();
        Select(-1);
    }

    private void LookForPiece()
    {
        if (m_dwPiece != 0 && FindBag(m_dwPiece) < 0)
            ForgetPiece();
    }

    private void ShowTurning()
    {
        // At 0.6 seconds, 0.6 * 4 = 2.4 gives text 2; at 0.75 the product is 3 and the row begins
        // again with text 0.
        var dots = (int)(m_fSpin * DotsASecond) % SPIN.Length;
        var text = Q7Lang.L(SPIN[dots], s_SpinTr[dots]);
        if (_notice?.m_szString != text)
            _notice?.SetString(text);
    }

    private void SendBreak(float now)
    {
        (m_bSendPending, m_fNextSend) = (false, now + SecondsBetweenRequests);
        // The wait begins with the sending, not with Stop, so the time a request was held back
        // does not count.
        _answer.Begin();
        CGameProcMain.Send(PacketWriter.Of(Packets.WIZ_ITEM_UPGRADE).U8(Packets.ITEM_KELVARET_EXCHANGE).I32(m_iNpc).U32(m_dwPiece).U8((byte)m_iSendSlot));
    }

    // The notice comes last: taking the last piece off writes a text of its own.
    private void ShowReward(uint reward, int effect)
    {
        // A hidden window gets no reward icon, but the message with the item's name is still
        // given.
        if (m_bVisible)
        {
            DropIcon(ref _reward);
            _reward = Find("a_m_1").ShowItem(reward);
            LookForPiece();
        }
        var praise = effect == Rare ? Q7Lang.L("Rare! ", "Nadir! ") : effect == Good ? Q7Lang.L("Good: ", "İyi: ") : "";
        Bildir25(praise + CGameProcMain.ItemName25(reward));
    }

    /// <summary>
    /// Select(-1) empties the cell. m_dwPiece is then 0, which Start and LookForPiece take as no
    /// piece.
    /// </summary>
    private void Select(int slot)
    {
        DropIcon(ref m_pOnSlot);
        m_pOnSlot = Find("a_piece").ShowCopy(BagItem(slot));
        (m_iSelected, m_dwPiece) = (slot, m_pOnSlot?.GetItemID() ?? 0);
        _notice?.SetString(m_pOnSlot == null
            ? PlaceOne
            : string.Create(CultureInfo.InvariantCulture, $"{CUITransactionDlg.GetItemName(m_pOnSlot)} x{m_pOnSlot.iCount} - {Q7Lang.L("Start", "Başlat")}"));
    }
}
