namespace Velquor.Practice.Builder;

/// <summary>Makes one kind of the game's data files, such as figures or land. <see cref="RealmContent"/> lists all makers.</summary>
internal interface IMaker
{
    /// <summary>What it can make. Asked in every build, so the work belongs into the recipes.</summary>
    IEnumerable<Recipe> Recipes();
}
