namespace Velquor.View;

// Other keys for the actions, and what becomes of a key that two of them have.
public sealed partial class KeyBindingPage
{
    private Rebind? _op;
    private string? _listening;
    private int _endedFrame = LongAgo;

    // A conflict: the action that has a new key, what the player had chosen for its keys before, the other action with the new one, and that key.
    private string? _cAction, _cOther;
    private string?[] _cOld = [];
    private InputBindings.Conflict? _cKey;

    /// <summary>Waits for the next key and gives it to an action.</summary>
    public void BeginRebind(string action)
    {
        if (_ad == null || Listening)
            return;
        TakeBackConflict();
        var old = ChosenFor(action);
        _listening = action;
        _op = InputBindings.StartRebind(_ad, action, result => OnRebindDone(result, old));
        if (_op == null)
            _listening = null;
        Refresh();
    }

    /// <summary>Waits no more.</summary>
    public void CancelRebind()
    {
        if (_op == null)
            return;
        _op.Dispose();
        EndRebind();
        Refresh();
    }

    /// <summary>Gives an action a key, and tells which other actions have it too.</summary>
    public List<InputBindings.Conflict> ApplyBinding(string action, string path)
    {
        if (_ad == null)
            return [];
        TakeBackConflict();
        var old = ChosenFor(action);
        var conflicts = InputBindings.SetBinding(_ad, action, path);
        AfterChange(action, old, conflicts);
        return conflicts;
    }

    /// <summary>Gives an action its usual key again.</summary>
    public void Revert(string action)
    {
        if (_ad == null)
            return;
        TakeBackConflict();
        var old = ChosenFor(action);
        InputBindings.Revert(_ad, action);
        AfterChange(action, old, InputBindings.FindConflicts(_ad.Asset, action)); // another one may have got the usual key meanwhile
    }

    /// <summary>Gives all actions their usual keys again.</summary>
    public void ResetAll()
    {
        if (_ad == null)
            return;
        CancelRebind();
        InputBindings.ResetAll(_ad);
        Done();
    }

    /// <summary>Ends a conflict: "clear" leaves the other action without a key, "swap" gives it the old one, "undo" takes the change back.</summary>
    /// <returns>False without a conflict, for another word, and when the other action has a key that nobody may change.</returns>
    public bool ResolveConflict(string mode)
    {
        if (_ad == null || _cKey == null || _cOther == null || ActionOf(_cAction!) is not { } action)
            return false;
        switch (mode)
        {
            case "clear" when InputBindings.CanRebind(_cOther):
                InputBindings.ClearBinding(_ad, _cOther, _cKey.Path);
                break;
            case "swap" when InputBindings.CanRebind(_cOther):
                var clashing = InputBindings.BindingIndex(action, _cKey.Path);
                InputBindings.SwapWith(_ad, _cOld[clashing] ?? action.Bindings[clashing].Path, _cOther, _cKey.Path);
                break;
            case "undo":
                for (var i = 0; i < _cOld.Length; i++)
                    action.Bindings[i].Override = _cOld[i];
                break;
            default:
                return false;
        }
        Done();
        return true;
    }

    // What the player has put in the place of an action's usual keys, null where he left one.
    private string?[] ChosenFor(string action) => ActionOf(action) is { } found ? Array.ConvertAll(found.Bindings, static binding => binding.Override) : [];

    private void OnRebindDone(InputBindings.Result result, string?[] old)
    {
        EndRebind();
        if (result.Completed)
            AfterChange(result.Action, old, result.Conflicts);
        else
            Refresh();
    }

    private void EndRebind()
    {
        _op = null;
        _listening = null;
        _endedFrame = Clock.Frame;
    }

    private void AfterChange(string action, string?[] old, List<InputBindings.Conflict> conflicts)
    {
        InputBindings.SaveToSettings(_ad!);
        if (conflicts is [var first, ..] && first.Actions.Find(other => !other.Equals(action, StringComparison.OrdinalIgnoreCase)) is { } other)
        {
            _cAction = action;
            _cOld = old;
            _cOther = other;
            _cKey = first;
        }
        Refresh();
    }

    private void Done()
    {
        HideConflict();
        InputBindings.SaveToSettings(_ad!);
        Refresh();
    }

    // Who goes on without an answer would be left with one key for two actions.
    private void TakeBackConflict() => ResolveConflict("undo");

    private void HideConflict()
    {
        (_cAction, _cOther, _cKey) = (null, null, null);
        ShowConflict();
    }

    private void ShowConflict()
    {
        _conflictBar.Active = _cOther != null;
        if (_cOther == null || _cKey == null)
            return;
        _clear.Interactable = _swap.Interactable = InputBindings.CanRebind(_cOther);
        _conflictText.Text = Q7Lang.IsTurkish
            ? $"{_cKey.Display} tuşu şu eylemde de kullanılıyor: {ActionName(_cOther)}. Seçin:"
            : $"Key {_cKey.Display} is also bound to: {ActionName(_cOther)}. Choose:";
    }
}
