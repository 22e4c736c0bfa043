using System.Globalization;
using static Velquor.Core.Q7UIDef;

namespace Velquor.Core;

/// <summary>The pet's state, and its two bars in the HUD. Which bar an instance is decides what its controls do.</summary>
public sealed partial class COffline2622Pet : COffline2622Window
{
    public const byte MODE_ATTACK = 3, MODE_DEFENCE = 4, MODE_LOOTING = 8;

    public const int FullStomach = 10000;

    /// <summary>The satisfaction from which on a pet eats nothing more.</summary>
    public const int Sated = 9900;

    private const int Hungry = 2000, EdgeGap = 4, BarGap = 2, HotkeyTopWithoutBar = 120;
    private const float BarTopShare = 0.28f;

    public static COffline2622Pet? s_pBar;

    private FollowedCorner _corner;

    /// <summary>What the server last told of the pet.</summary>
    public static readonly PetStateInfo State = new();

    // The game's requests to the server
    public static Action<byte>? HostMode;
    public static Action<uint, int>? HostSkill;
    public static Action<int, uint>? HostFeed;
    public static Action<bool, int, int>? HostItemMove;

    /// <summary>Whether the client picks loot up for the pet. It never does: a looting pet is the server's work.</summary>
    public static bool LootingOn => false;

    public static bool LootingMode => State is { Out: true, Mode: MODE_LOOTING };

    public override bool CloseOnWorkHide25 => false;

    /// <summary>The bar of the pet's life; null without a layout.</summary>
    public static COffline2622Pet? Bar()
    {
        if (s_pBar is { m_pParent: not null })
            return s_pBar;
        s_pBar = MakePart(@"ui\re_pet_hpbar.uif");
        s_pBar?.ShowAll(false, "Progress_HP_slow", "Progress_HP_drop", "Progress_HP_lasting");
        return s_pBar;
    }

    /// <summary>The mode of which the bar has a button: those that it does not know show as defence.</summary>
    public static byte ShownMode(byte mode) => mode is MODE_ATTACK or MODE_LOOTING ? mode : MODE_DEFENCE;

    /// <summary>Takes the pet's main figures and shows everything anew.</summary>
    public static void Update(bool isOut, string? name, int level, int hp, int maxHp, int satisfaction, int exp, int expMax, byte mode)
    {
        var levelBefore = State.Level;
        var satisfactionBefore = State.Satisfaction;
        var wasOut = State.Out;
        State.Out = isOut;
        State.Name = name ?? "";
        State.Level = level;
        State.Hp = hp;
        State.MaxHp = maxHp;
        State.Satisfaction = satisfaction;
        State.Exp = exp;
        State.ExpMax = expMax;
        State.Mode = mode;
        COffline2622PetHooks.PetHpPercent = isOut && maxHp >= 1 ? hp * 100 / maxHp : -1;

        if (wasOut && isOut && level > levelBefore)
            COffline2622PetBalloon.Say(string.Create(CultureInfo.InvariantCulture, $"{Q7Lang.Ui("Level up!")} Lv {level}"));
        else if (wasOut && isOut && satisfactionBefore >= Hungry && satisfaction < Hungry)
            COffline2622PetBalloon.Say(Q7Lang.Ui("I am hungry..."));

        COffline2622PetWindow.OnState();
        var (bar, hotkey) = (Bar(), Hotkey());
        if (!isOut)
        {
            bar?.SetVisible(false);
            hotkey?.SetVisible(false);
            return;
        }
        bar?.ShowState();
        hotkey?.ShowMode();
    }

    /// <summary>Takes the pet's other figures. <see cref="Update"/> shows them.</summary>
    /// <param name="res">Each resistance that <paramref name="res6"/> does not have.</param>
    public static void UpdateExt(
        int mp, int maxMp, int attack, int defence, int res, uint[]? ids, int[]? counts, int[]? durs, int nid, int[]? res6)
    {
        State.Mp = mp;
        State.MaxMp = maxMp;
        State.Attack = attack;
        State.Defence = defence;
        State.Res = res;
        State.Nid = nid;
        for (var i = 0; i < State.Res6.Length; i++)
            State.Res6[i] = res6?.Length > i ? res6[i] : res;
        for (var slot = 0; slot < State.ItemIds.Length; slot++)
        {
            State.ItemIds[slot] = ids?.ElementAtOrDefault(slot) ?? 0;
            State.ItemCounts[slot] = counts?.ElementAtOrDefault(slot) ?? 0;
            State.ItemDurs[slot] = durs?.ElementAtOrDefault(slot) ?? 0;
        }
    }

    /// <summary>Forgets the pet and its bars.</summary>
    [Reset(Lifetime.Character)]
    public static void Reset25()
    {
        State.Clear();
        s_pBar?.Release();
        s_pHotkey?.Release();
        s_pBar = s_pHotkey = null;
    }

    /// <summary>Whether the game can send a request; the player is told when not.</summary>
    public static bool Host(Delegate? callback, string label)
    {
        if (callback != null)
            return true;
        CLogWriter.Write("COffline2622Pet - host not wired (BB11 P1.5 S2): {}", label);
        SystemMsg(Q7Lang.Ui("Not connected."));
        return false;
    }

    public static void SendMode(byte mode)
    {
        if (Host(HostMode, "mode"))
            HostMode!(mode);
    }

    public override bool OnKeyPress(int key) => false;

    public override void Tick()
    {
        base.Tick();
        _corner.Follow(this, FreeCorner());
    }

    public override int MouseProc(int flags, _POINT current, _POINT previous)
    {
        if (this != s_pBar || !IsPress(flags) || !IsIn(current.x, current.y))
            return base.MouseProc(flags, current, previous);
        this.Toggles(COffline2622PetWindow.Toggle2622);
        return UI_MOUSEPROC_DONESOMETHING | UI_MOUSEPROC_INREGION;
    }

    // Parts of the HUD lie behind the windows that are open.
    private static COffline2622Pet? MakePart(string layout)
    {
        var part = Made<COffline2622Pet>(null, layout, 0)?.AlsoStyled(UISTYLE_HIDE_UNABLE | UISTYLE_FOCUS_UNABLE);
        part?.m_pParent!.AddChildBack25(part);
        return part;
    }

    private void ShowState()
    {
        Text("text_id", State.Name);
        Text("text_level", State.Level.ToString(CultureInfo.InvariantCulture));
        Text("Text_HP", Pair(State.Hp, State.MaxHp));
        Text("Text_MSP", Pair(State.Mp, State.MaxMp));
        Text("Text_Stomach", string.Create(CultureInfo.InvariantCulture, $"{State.Satisfaction / 100}%"));
        COffline2622PetWindow.SetProgress(this, "Progress_HP", State.Hp, State.MaxHp);
        COffline2622PetWindow.SetProgress(this, "Progress_msp", State.Mp, State.MaxMp);
        COffline2622PetWindow.SetProgress(this, "Progress_Stomach", State.Satisfaction, FullStomach);
        COffline2622PetWindow.SetProgress(this, "Progress_EXP", State.Exp, State.ExpMax);
        Appear();
    }

    private void Appear()
    {
        if (m_bVisible)
            return;
        _corner.Put(this, FreeCorner());
        SetVisible(true);
    }

    private _POINT FreeCorner()
    {
        var corner = RightEdge.BelowEvents(this == s_pBar ? (int)(WindowSetUp.Screen.Height * BarTopShare) : s_pBar != null ? s_pBar.m_rcRegion.bottom + BarGap : HotkeyTopWithoutBar, this);
        return corner with { x = corner.x - EdgeGap };
    }

    internal static string Pair(int value, int maximum) => string.Create(CultureInfo.InvariantCulture, $"{value}/{maximum}");

    [Reset(Lifetime.Client)]
    private static void ResetHooks()
    {
        HostMode = null;
        HostSkill = null;
        HostFeed = null;
        HostItemMove = null;
    }
}
