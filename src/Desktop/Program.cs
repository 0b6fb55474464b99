Console.WriteLine("Velbrand");
