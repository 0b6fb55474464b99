namespace Velbrand;

/// <summary>A trap or hazard that harms the hero as soon as he comes into it.</summary>
public interface IHarmful;
