namespace Velbrand;

// Replace by the real one.
public partial interface IExplosive;
